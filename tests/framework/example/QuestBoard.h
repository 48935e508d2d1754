/*
 * Shows a list of quests as rows with a button each, driven by a small state machine. Creating the
 * node dispatches Open, and the Board state it leads to instantiates the template and binds a
 * presenter to the quest collection. A click removes its quest from the collection, which ends the
 * row; when none is left, AllDone leaves Board and so takes the board down.
 */
#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/fsm/FsmBuilder.h"
#include "framework/fsm/FsmNode.h"
#include "framework/nodes/ANodeScope.h"
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/services/DestroyObjectItem.h"
#include "framework/ui/ReactiveCollectionPresenter.h"

// The feature that src/framework/README.md explains.
namespace example {

using namespace framework;
using engine::Handle;

class QuestView final : public AUIView {
public:
    Handle<engine::Label> Title;
    Handle<engine::Button> Done;
};
COMPONENT(QuestView, Title, Done)

class QuestCtx final : public ASimpleNodeCtx {
public:
    enum class State { Closed, Board, Celebration };
    struct Open : AFsmEvent<Open> {};
    struct AllDone : AFsmEvent<AllDone> {};

    QuestCtx(IContext& parent, std::vector<std::string> quests)
        : ASimpleNodeCtx(parent), _quests(std::move(quests)) {}

    std::shared_ptr<Node> CreateCtxNode() override {
        auto fsm = FsmBuilder(State::Closed)
                       .On<Open>(State::Closed, State::Board, [this](auto& fsm) { return OpenBoard(fsm); })
                       .On<AllDone>(State::Board, State::Celebration)
                       .ToFsm();
        auto node = NodeFactories().CreateFsmNode(fsm, nullptr);
        // This only requests the switch. The state changes at the end of the frame, so the board
        // does not exist yet when the node is returned.
        node->Dispatch(Open());
        return node;
    }

private:
    std::shared_ptr<IDisposable> OpenBoard(IFsmEventDispatcher& fsm) {
        const auto board = engine::Resources::Current().Load<engine::Template>("quests")->Instantiate();
        const auto list = Make<ReactiveCollectionPresenter<std::string, QuestView>>(
            _quests, [this, &fsm](const std::string& quest, Handle<QuestView> row) {
                row->Title->SetText(quest);
                // The quest is copied because the handler runs long after this call and must not
                // depend on a reference to the element it removes.
                return Subscribe(row->Done->Clicked, [this, &fsm, quest] {
                    _quests.Remove(quest);  // ends this row, while its click is still being told
                    // With two quests the first click leaves a count of 1 and dispatches nothing;
                    // the second leaves 0 and closes the board.
                    if (_quests.Count() == 0) fsm.Dispatch(AllDone());
                });
            });
        // The scope owns both the instantiated object and the binding, so leaving Board ends them
        // together.
        return Make<NodeScope>()
            ->AddChild(Make<DestroyObjectItem>(board))
            ->AddChild(list->Bind(board->GetComponent<ReactiveCollectionLayoutUIView>()));
    }

    ReactiveCollection<std::string> _quests;
};

}  // namespace example
