/*
 * Fills an award cell with its count and look and, when given a main screen, makes a tap open the
 * award's information; the list form does the same for a whole collection, using the scope of each
 * cell.
 */
#include "ui/parts/AwardEntry.h"

#include "engine/ui/Button.h"
#include "engine/ui/UiSystem.h"
#include "services/IGameCtx.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/AwardLook.h"
#include "ui/parts/Show.h"

namespace game {

void AwardEntryUIView::ShowLook(const AwardLook& look) {
    engine::SpriteRef background = look.Background;
    // Without a rarity, the cell decides: an empty DefaultBackground removes even a background
    // that the look brought along, while a set one only fills in when the look has none.
    if (!look.Rarity) {
        if (DefaultBackground.empty()) {
            background = nullptr;
        } else if (!background) {
            background = engine::UiSystem::Get().Sprites().Get(DefaultBackground);
        }
    }
    // Has to precede the next line, which moves the sprite away.
    Background->SetEnabled(background != nullptr);
    Background->SetSprite(std::move(background));
    Image->SetSprite(look.Icon);
    if (!Slot) return;
    Slot->SetSprite(look.Slot);
    Slot->Owner().SetActive(look.Slot != nullptr);
}

void Show::Award(framework::IDisposeProvider& scope, const IGameCtx& game, const game::Award& award,
                 engine::Handle<AwardEntryUIView> cell, IMainScreenCtx* main) {
    const int32_t count = CountOf(award);
    cell->Count->SetText("x" + std::to_string(count));
    // A single award goes without "x1" unless the cell asks for it.
    cell->Count->Owner().SetActive(cell->ForceCount || count > 1);
    cell->ShowLook(LookOf(award, game.GameConfig()));
    if (!main) return;
    cell->Background->SetTouchTarget(true);
    // The scope is captured by reference, which holds because the subscription is bound to that
    // same scope. Awards without an information window ignore the tap.
    Subscribe(cell->Owner().GetOrAddComponent<engine::Button>().Clicked, scope, [award, main, &scope] {
        if (const auto window = InformationOn(award, *main)) window->Open(scope);
    });
}

void Show::Awards(framework::IDisposeProvider& scope, const IGameCtx& game, const game::Awards& awards,
                  engine::Handle<framework::ReactiveCollectionLayoutUIView> list, IMainScreenCtx* main) {
    List<AwardEntryUIView>(scope, awards, list,
                           [&game, main](const game::Award& award, auto cell, auto& ofCell) {
                               Award(ofCell, game, award, cell, main);
                           });
}

}  // namespace game
