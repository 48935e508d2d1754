#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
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

// What the player sees. The layout fills the members.
class QuestView final : public AUIView {
public:
    Handle<engine::Label> Title;
    Handle<engine::Button> Done;
};
DESCRIBE(QuestView, Title, Done)

class QuestBoardView final : public AUIView {
public:
    Handle<ReactiveCollectionLayoutUIView> Quests;
};
DESCRIBE(QuestBoardView, Quests)

// The feature. It owns its state; its node is a machine that owns a scope for each of the feature's states.
class QuestCtx final : public ASimpleNodeCtx {
public:
    enum class State { Closed, Board, Celebration };
    struct Open : AFsmEvent<Open> {};
    struct AllDone : AFsmEvent<AllDone> {};

    QuestCtx(IContext& parent, std::vector<std::string> quests,
             Callback<Handle<QuestBoardView>()> createBoard)
        : ASimpleNodeCtx(parent), _quests(std::move(quests)), _createBoard(std::move(createBoard)) {}

    std::shared_ptr<INode> CreateCtxNode() override {
        auto node = NodeFactories().CreateFsmNode(
            FsmBuilder(State::Closed)
                .On<Open>(State::Closed, State::Board, [this](auto& fsm) { return OpenBoard(fsm); })
                .On<AllDone>(State::Board, State::Celebration)
                .ToFsm(),
            nullptr);
        node->Dispatch(Open());
        return node;
    }

private:
    // The board, its rows and every click on them end with this scope.
    std::shared_ptr<ANodeScope> OpenBoard(IFsmEventDispatcher& fsm) {
        const auto view = _createBoard();
        const auto quests = Make<ReactiveCollectionPresenter<std::string, QuestView>>(
            _quests, [this, &fsm](const std::string& quest, Handle<QuestView> row) {
                return BindQuest(quest, row, fsm);
            });
        return Make<NodeScope>()
            ->AddChild(Make<DestroyObjectItem>(&view->Owner()))
            ->AddChild(quests->Bind(view->Quests));
    }

    std::shared_ptr<IDisposable> BindQuest(const std::string& quest, Handle<QuestView> row,
                                           IFsmEventDispatcher& fsm) {
        row->Title->SetText(quest);
        return Subscribe(row->Done->Clicked, [this, quest, &fsm] {
            _quests.Remove(quest);  // disposes this very row
            if (_quests.Count() == 0) fsm.Dispatch(AllDone());
        });
    }

    ReactiveCollection<std::string> _quests;
    Callback<Handle<QuestBoardView>()> _createBoard;
};

}  // namespace example
