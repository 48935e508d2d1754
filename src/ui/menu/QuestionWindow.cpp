/*
 * Shows a question and gives the answer back as a bool. QuestionWindow moves the text keys into a
 * QuestionContext, OnOpen translates them into the view, and either button closes the window with
 * its result.
 */
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

// Both layouts, the plain one and the one for a loss, are bound to these same fields.
struct QuestionView final : View {
    Text Title, Description, ButtonAcceptText, ButtonRejectText;
    Button ButtonAccept, ButtonReject;
};
COMPONENT(QuestionView, Title, Description, ButtonAcceptText, ButtonRejectText, ButtonAccept, ButtonReject)

// A question with two answers, on any screen; true when the player accepts. Its texts are given by their
// keys.
class QuestionContext final : public AWindow<QuestionView, bool> {
public:
    // loses changes the layout alone; texts, buttons and result work the same way.
    QuestionContext(IWindowContext& context, std::string title, std::string description, std::string accept,
                    std::string reject, bool loses)
        : AWindow(context, loses ? "views/menu/question-of-loss" : "views/menu/question"),
          _title(std::move(title)),
          _description(std::move(description)),
          _accept(std::move(accept)),
          _reject(std::move(reject)) {}

private:
    void OnOpen(Handle<QuestionView> view, Scope& scope) override {
        framework::Localize(*view->Title, _title);
        framework::Localize(*view->Description, _description);
        framework::Localize(*view->ButtonAcceptText, _accept);
        framework::Localize(*view->ButtonRejectText, _reject);
        // Subscribed with the scope of the opening, since the handlers use this.
        Subscribe(view->ButtonAccept->Clicked, scope, [this] { Close(true); });
        Subscribe(view->ButtonReject->Clicked, scope, [this] { Close(false); });
    }

    // Kept as members because they are needed only in OnOpen, after the constructor is done.
    std::string _title, _description, _accept, _reject;
};

}  // namespace

Window<bool> QuestionWindow(IWindowContext& context, std::string title, std::string description,
                            std::string accept, std::string reject, bool loses) {
    return Make<QuestionContext>(context, std::move(title), std::move(description), std::move(accept),
                                 std::move(reject), loses);
}

}  // namespace game
