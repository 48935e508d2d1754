/*
 * Declares the function that gathers the facts for notifications from the meta context.
 */
#pragma once
#include "services/NotificationFacts.h"

namespace game {

class IMetaContext;

NotificationFacts NotificationFactsOf(const IMetaContext& meta,
                                      const framework::ReadOnlyProperty<bool>& isAway);

}  // namespace game
