/*
 * Ends a view: IsDisposed is already true when the subscribers hear of it, and clearing them keeps
 * a later OnDestroyed from telling them again.
 */
#include "framework/ui/AUIView.h"

namespace framework {

void AUIView::Dispose() {
    _disposed = true;
    _onDispose.Raise();
    _onDispose.Clear();
}

}  // namespace framework
