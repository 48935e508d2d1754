#pragma once
#include "ui/adventure/AdventureTabView.h"
#include "ui/adventure/Offers.h"
#include "ui/shell/APage.h"

namespace game {

// The home page: the chapter to go to next, the button that starts a run, and what else waits for the player.
class AdventurePage final : public APage<AdventureTabView> {
public:
    explicit AdventurePage(IMainScreenCtx& main) : APage(main, "views/adventure") {}

private:
    using View = engine::Handle<AdventureTabView>;
    using Scope = framework::IDisposeProvider;

    void OnOpen(View view, Scope& scope) override;
    void OnSelect(View view) override;
    void ShowChapter(const AdventureTabView& view);
    void ShowStageRewards(const AdventureTabView& view);
    void Play(View view);

    IMetaContext& Meta() const { return Main().GameCtx().MetaContext(); }

    framework::Ref<Offers> _offers;
};

}  // namespace game
