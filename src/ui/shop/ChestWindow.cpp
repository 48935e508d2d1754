/*
 * Plays the opening of a chest and hands over its contents card by card. Reveal sorts the awards,
 * deals a card for each, and builds one sequence out of Shake, Burst and HandOver, passing along
 * the time at which the next part starts. A tap completes that sequence or, once it is over,
 * closes the window. Buying another chest here runs Reveal again on the same view, so each show
 * must first put back what the last one changed. The callbacks in the sequence and the taps share
 * `_best`, `_isShown` and `_isSkipped`.
 */
#include <algorithm>

#include "configuration/constants/Localization.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Text.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "meta/shop/MetaShopController.h"
#include "profile/items/CountAlike.h"
#include "services/AudioSystem.h"
#include "ui/parts/AwardLook.h"
#include "ui/parts/ChestItemEntryView.h"
#include "ui/parts/UIFXSpawner.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/shop/Chests.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using configuration::ItemRarity;
using engine::Easing;
using engine::Sequence;
using engine::Tween;

struct ChestView final : View {
    engine::Handle<engine::RectTransform> Box;  // stands on its foot
    Picture Closed, Ajar, Open;                 // only one of them is seen
    Picture Halo, Beam, Flash, Rays;            // lights in the colour of the best that is in it
    Handle<UIFXSpawner> Stars;
    List Cards;
    Widget End;  // what comes when everything has been seen
    Handle<PriceButton> Next;
    Text NextBefore;
    Handle<ResourcesInfoView> Resources;
    // Looked up by the number of the configuration::Chest value, so the order has to follow that
    // enum.
    std::vector<std::string> Chests;  // a sprite for each kind, also with "-ajar" and "-open"
    // Their count also limits how often the chest shakes.
    std::vector<std::string> Knocks;  // sounds, one for each rarity that the light climbs to
};
COMPONENT(ChestView, Box, Closed, Ajar, Open, Halo, Beam, Flash, Rays, Stars, Cards, End, Next, NextBefore,
          Resources, Chests, Knocks)

// A chest that is opened. It shakes once more for each rarity that its light climbs to, bursts, and hands
// over its contents, face down at first. A tap brings all that to its end.
class ChestContext final : public MainWindow<ChestView> {
public:
    ChestContext(IMainScreenCtx& main, configuration::Chest chest, Awards contents, bool offersNext)
        : MainWindow(main, "views/shop/chest"),
          _chest(chest),
          _contents(std::move(contents)),
          _offersNext(offersNext) {}

private:
    // A dealt view with the rarity of its award, which picks the light and the sound when it is
    // turned over.
    struct Card {
        Handle<ChestItemEntryView> view;
        ItemRarity rarity;
    };

    void OnOpen(Handle<ChestView> view, Scope& scope) override {
        // Reveal takes the last card as the best one, so it needs at least one award.
        if (_contents.empty()) return Close();
        _view = view;
        Show::Balances(scope, Profile(), view->Resources);
        view->Next->SetActive(_offersNext);
        PriceBefore(Game(), _chest).Subscribe(scope, [view](std::int32_t gems) {
            view->NextBefore->Owner().SetActive(gems > 0);
            view->NextBefore->SetText(std::to_string(gems));
        });
        // The film may answer when this window has gone.
        SellChest(scope, Main(), view->Next, _chest,
                  [self = framework::Ref(this), &meta = Meta()](const Awards& contents) {
                      // `self` is checked before it is used, since the purchase may end after the
                      // window did. The contents then go to Arrive by way of `meta`, which is
                      // captured on its own so that this branch doesn't need the window.
                      const bool isOpen = self && !self->IsDisposed() && !self->IsClosing();
                      isOpen ? self->Reveal(contents) : meta.Arrive(contents);
                  });
        const std::string& chest = view->Chests.at(std::size_t(_chest));
        view->Closed->SetSprite(chest);
        view->Ajar->SetSprite(chest + "-ajar");
        view->Open->SetSprite(chest + "-open");
        // Holds the cards of one show apart from the window's scope, so that Reveal can clear them
        // while the window stays open. It must exist before the first Reveal.
        _cards = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        Reveal(_contents);
        // `_show` is read when the scope ends, not now, because each Reveal puts another tween
        // into it.
        scope.AddDisposable(Make<framework::DeferredDisposable>([this] { _show.Kill(); }));
    }

    // The first tap ends the show, the next one the window.
    void OnCloseButton() override {
        if (!_isShown) return Skip();
        // The question comes at most once per window, and only after a card above Great. The
        // window closes when the question has been answered, whatever the answer is.
        if (_hasAsked || !_isRare || !Game().CanShowRateUs()) return Close();
        _hasAsked = true;
        RateUsWindow(Main())->Open(*this).Then(*this, [this](bool) { Close(); });
    }
    // Done on closing rather than after each chest, so the chests that are bought in this window
    // still come before the reset.
    void OnClosed() override { Meta().Shop().ResetChestsRepeatMode(); }

    // ---- the show ----

    void Reveal(Awards contents) {
        // The old sequence goes first, as its tweens move the very cards that are disposed of
        // next.
        _show.Kill();
        _cards->Dispose();
        _isShown = false;
        // Being stable, the sort leaves cards of the same rarity in the order they came in. Awards
        // that aren't items count as Common and so come among the first.
        std::ranges::stable_sort(contents, {}, &RarityOf);  // the best comes last
        const std::vector<Card> cards = Deal(contents);
        // Has to be known before Shake and Burst are called: it sets the number of shakes, the
        // last colour of the light and the strength of the rays.
        _best = cards.back().rarity;
        // Once true it stays true, so a rare card from an earlier chest still counts when the
        // window is closed.
        _isRare |= _best > ItemRarity::Great;

        const Sequence show;
        // Shake returns the time when the last beat is over, and Burst the time for the first
        // card. Three beats end at 0.25 + 3 * 0.38 = 1.39; the burst adds 0.16 + 0.1 + 0.06, so
        // the first card starts at 1.71.
        float at = Burst(show, Shake(show));
        const int count = static_cast<int>(cards.size());
        for (int i = 0; i < count; ++i, at += 0.25f)
            HandOver(show, at, cards[i], PlaceOf(i, count), count == 1);
        // The loop has already moved `at` 0.25 past the start of the last card, so this comes 1.25
        // after it. By then the card has flown (0.4), turned (0.5) and faded in its name (0.3).
        show.InsertCallback(at + 1, [this] {
            _isShown = true;
            _view->End->SetActive(true);
        });
        _show = show.SetRealTime();
    }

    void Skip() {
        // Callbacks that run while the sequence is completed would play their sounds all at once.
        // The flag mutes them, and the sound of the best card is played alone afterwards.
        _isSkipped = true;
        _show.Complete();
        _isSkipped = false;
        PlayUnveiling(_best);
    }

    // Makes a view for each award and returns them in the same order. Reveal uses the result at
    // once, so the rows have to be bound before Show::List returns. The vector is shared so that
    // it lives as long as the row callback does.
    std::vector<Card> Deal(const Awards& contents) {
        const auto cards = std::make_shared<std::vector<Card>>();
        Show::List<ChestItemEntryView>(*_cards, contents, _view->Cards,
                                       [this, cards](const Award& award, auto card, Scope&) {
                                           ShowCard(award, *card);
                                           cards->push_back({card, RarityOf(award)});
                                       });
        return *cards;
    }

    void ShowCard(const Award& award, ChestItemEntryView& card) const;
    std::string NameOf(const Award& award) const;
    bool CompletesThree(const Award& award) const;

    static ItemRarity RarityOf(const Award& award) {
        const auto* item = std::get_if<ItemAward>(&award);
        return item ? item->Rarity : ItemRarity::Common;
    }

    // One card stands in the middle, several in even rows of at most five.
    static glm::vec2 PlaceOf(int index, int count) {
        // Seven cards: rows = 11 / 5 = 2 and columns = 8 / 2 = 4, so four stand above three. Index
        // 5 is the second in the lower row: inRow is 3, so x is 200 * (1 - 1) = 0 and y is 300 +
        // 270 * (0.5 - 1) = 165. Centring by inRow rather than columns keeps a shorter row in the
        // middle.
        constexpr int Most = 5;
        constexpr glm::vec2 Middle(0, 300), Step(200, 270);
        const int rows = (count + Most - 1) / Most, columns = (count + rows - 1) / rows;
        const int row = index / columns, inRow = std::min(columns, count - row * columns);
        return Middle +
               Step * glm::vec2(static_cast<float>(index % columns) - static_cast<float>(inRow - 1) / 2,
                                static_cast<float>(rows - 1) / 2 - static_cast<float>(row));
    }

    float Shake(const Sequence& show);
    float Burst(const Sequence& show, float at);
    void HandOver(const Sequence& show, float at, const Card& card, glm::vec2 place, bool alone);

    // The others are drawn, too, but clear: one that is unpacked only now would leave a gap.
    void ShowChest(const Picture& state) {
        for (const Picture& picture : {_view->Closed, _view->Ajar, _view->Open})
            picture->SetAlpha(picture == state ? 1 : 0);
    }
    // Mixes in 30% white, so that a dark colour still shines: a channel of 0 becomes 0.3. Alpha is
    // 1 whatever the configuration says.
    engine::Colour LightOf(ItemRarity rarity) const {
        const engine::Colour& colour = Game().GameConfig().View().UI.RarityColors.at(rarity);
        return {glm::mix(glm::vec3(colour), glm::vec3(1), 0.3f), 1};
    }
    void PlaySound(const std::string& name) const {
        if (!_isSkipped) Game().Audio().PlaySound(name);
    }
    void PlayUnveiling(ItemRarity rarity) const {
        // The name of the sound is built from the rarity, as in "unveil_great", so each rarity
        // needs a sound of its own.
        PlaySound("unveil_" + engine::ToLower(engine::ToText(rarity)));
    }

    configuration::Chest _chest;
    Awards _contents;
    bool _offersNext;
    Handle<ChestView> _view;
    framework::Ref<framework::CompositeDisposable> _cards;
    Tween _show;
    ItemRarity _best = ItemRarity::Common;
    // `_isShown` is true from the end of one show until the next Reveal; `_isSkipped` only while
    // Skip completes the sequence.
    bool _isShown = false, _isSkipped = false;
    bool _isRare = false;  // something that one might rate the game for
    bool _hasAsked = false;
};

void ChestContext::ShowCard(const Award& award, ChestItemEntryView& card) const {
    const auto& ui = Game().GameConfig().View().UI;
    const ItemRarity rarity = RarityOf(award);
    const bool isItem = std::holds_alternative<ItemAward>(award);
    // Hidden by its size until HandOver lets it grow, or all cards would be seen before the chest
    // opens.
    card.Owner().SetLocalScale(glm::vec3(0));
    card.ShowLook(LookOf(award, Game().GameConfig()));
    card.IconRandom->SetSprite(isItem ? ui.RandomItemSprite.at(rarity).Get() : ui.RandomMaterial.Get());
    framework::Localize(*card.TextName, NameOf(award));
    // The colour is set now with an alpha of 0, so that HandOver only has to fade the text in.
    card.TextName->SetTint({glm::vec3(LightOf(rarity)), 0});
    card.TextRarity->SetTint({glm::vec3(LightOf(rarity)), 0});
    if (isItem) {
        framework::Localize(*card.TextRarity, configuration::Constants::Localization::ItemRarity(rarity));
    }
    card.Count->SetText(isItem ? "" : "x" + std::to_string(CountOf(award)));
    card.FuseNotificator->Owner().SetActive(CompletesThree(award));
}

std::string ChestContext::NameOf(const Award& award) const {
    const auto& items = Game().GameConfig().Logic().Items;
    // The name is a key for Localize, not a text to show. An item or material without a row in the
    // configuration makes `at` throw.
    if (const auto* item = std::get_if<ItemAward>(&award))
        return items.Items.at(configuration::RowKey(item->Item)).NameKey;
    if (const auto* material = std::get_if<MaterialAward>(&award))
        return items.Materials.at(configuration::RowKey(material->Material)).NameKey;
    // Awards of other kinds have no name.
    return "";
}

// With it the player owns three of a kind, or six …: they can be fused.
bool ChestContext::CompletesThree(const Award& award) const {
    const auto* given = std::get_if<ItemAward>(&award);
    const auto owned = given ? CountAlike(Profile(), given->Item, given->Rarity) : 0;
    // 3 and 6 pass, 4 doesn't. The first test is needed because 0 % 3 is 0 as well, which is what
    // awards other than items come to.
    return owned > 0 && owned % 3 == 0;
}

// The lid lifts a little each time, and the light that comes out is a rarer one.
float ChestContext::Shake(const Sequence& show) {
    constexpr float Beat = 0.38f;
    engine::SceneObject& chest = _view->Box->Owner();
    // Puts the chest back to closed, unlit and full size, since an earlier show in this window
    // leaves it open and shining.
    chest.SetLocalScale(glm::vec3(1));
    ShowChest(_view->Closed);
    for (const auto& light : {_view->Halo, _view->Beam, _view->Flash, _view->Rays}) light->SetAlpha(0);
    _view->Stars->Stop();
    _view->End->SetActive(false);

    // One beat for each rarity from the lowest up to the best, but no more than there are sounds,
    // which keeps `Knocks.at(i)` in range. A best of 3 gives 4 beats with five sounds, and 3 beats
    // with three sounds; the last beat then still takes the colour of the best.
    const int beats = std::min(static_cast<int>(_best) + 1, static_cast<int>(_view->Knocks.size()));
    float at = 0.25f;
    for (int i = 0; i < beats; ++i, at += Beat) {
        const auto strength = static_cast<float>(i);
        const bool isLast = i == beats - 1;
        show.InsertCallback(at, [this, i, isLast] {
            ShowChest(_view->Ajar);
            const engine::Colour light = LightOf(isLast ? _best : static_cast<ItemRarity>(i));
            // Only the colour changes here; the alpha is left to the fades below.
            for (const auto& part : {_view->Halo, _view->Beam, _view->Rays})
                part->SetTint({glm::vec3(light), part->Alpha()});
            PlaySound(_view->Knocks.at(i));
        });
        // The chest tilts to alternate sides and further each time: 5, then -7, then 9.
        show.Insert(at, engine::PunchRotation(chest, {0, 0, (i % 2 ? -1 : 1) * (5 + 2 * strength)}, Beat));
        show.Insert(
            at, engine::PunchScale(chest, {0.03f + 0.02f * strength, 0.06f + 0.03f * strength, 0}, Beat, 6));
        show.Insert(at, engine::FadeTo(*_view->Beam, 0.5f + 0.1f * strength, 0.1f));
        show.Insert(at + 0.14f, engine::FadeTo(*_view->Beam, 0.12f, 0.16f));
        show.Insert(at, engine::FadeTo(*_view->Halo, 0.3f + 0.1f * strength, 0.2f));
        // The lid falls shut after 0.2, well before the next beat at 0.38.
        show.InsertCallback(at + 0.2f, [this] { ShowChest(_view->Closed); });
    }
    return at;
}

// It ducks, leaps and opens.
float ChestContext::Burst(const Sequence& show, float at) {
    engine::SceneObject& chest = _view->Box->Owner();
    // The leap is measured from here, so that the chest lands where it stood.
    const glm::vec2 ground = _view->Box->AnchoredPosition();
    show.Insert(at, engine::ScaleTo(chest, {1.2f, 0.72f, 1}, 0.16f));
    at += 0.16f;
    show.Insert(at, engine::ScaleTo(chest, {0.88f, 1.2f, 1}, 0.1f));
    show.Insert(at, Tween::Between(0.0f, 1.0f, 0.3f, [rect = _view->Box, ground](float now) {
                        // 4 * now * (1 - now) is 0 at both ends and 1 halfway, so the leap peaks
                        // at 110 above the ground.
                        rect->SetAnchoredPosition(ground + glm::vec2(0, 4 * now * (1 - now) * 110));
                    }).SetEase(Easing::Linear));
    at += 0.1f;
    show.InsertCallback(at, [this] {
        ShowChest(_view->Open);
        PlaySound("chest_open");
        _view->Stars->Emit();
    });
    show.Insert(at, engine::ScaleTo(chest, glm::vec3(1), 0.35f).SetEase(Easing::OutBack));
    show.Insert(at, Tween::Between(0.0f, 1.0f, 0.4f, [flash = _view->Flash](float now) {
                    flash->SetAlpha(1 - now);
                    flash->Owner().SetLocalScale(glm::vec3(0.4f + 1.6f * now));
                }));
    show.Insert(at, engine::FadeTo(*_view->Beam, 0.8f, 0.1f));
    show.Insert(at + 0.3f, engine::FadeTo(*_view->Beam, 0.35f, 0.6f));
    show.Insert(at, engine::FadeTo(*_view->Rays, 0.2f + 0.08f * static_cast<float>(_best), 0.5f));
    // The first card leaves just after the lid has opened, while the flash is still fading.
    return at + 0.06f;
}

// The card flies out in a bow, and turns over when it has arrived.
void ChestContext::HandOver(const Sequence& show, float at, const Card& card, glm::vec2 place, bool alone) {
    constexpr float Flight = 0.4f, Face = 0.5f;
    // Cards come out at 60% of the height of the box, not at its foot.
    const glm::vec2 from = _view->Box->AnchoredPosition() + glm::vec2(0, 0.6f * _view->Box->Size().y);
    const Handle<engine::RectTransform> rect = card.view->Owner().GetComponent<engine::RectTransform>();
    const float size = alone ? 1.9f : 0.85f;
    show.Insert(at, Tween::Between(0.0f, 1.0f, Flight, [rect, from, place](float now) {
                        // The bow adds up to 160 midway and nothing at the end, so the card lands
                        // exactly on its place.
                        const float bow = 4 * now * (1 - now) * 160;
                        rect->SetAnchoredPosition(glm::mix(from, place, now) + glm::vec2(0, bow));
                    }).SetEase(Easing::OutCubic));
    show.Insert(at, engine::ScaleTo(card.view->Owner(), glm::vec3(size), Flight).SetEase(Easing::OutBack));
    // Beside others there is less room for its name, but for two lines.
    if (!alone) card.view->TextName->Owner().GetComponent<engine::RectTransform>()->SetSizeDelta({-14, 64});
    at += Flight;
    show.Insert(at, card.view->Unveil(LightOf(card.rarity)));
    // The rarity is copied because `card` refers to a vector that is gone once Reveal returns,
    // long before this runs.
    show.InsertCallback(at + Face, [this, rarity = card.rarity] { PlayUnveiling(rarity); });
    show.Insert(at + Face, engine::FadeTo(*card.view->TextName, 1, 0.3f));
    // Only a single card, which is shown larger, also tells its rarity in words.
    if (alone) show.Insert(at + Face + 0.1f, engine::FadeTo(*card.view->TextRarity, 1, 0.3f));
}

}  // namespace

Window<> ChestWindow(IMainScreenCtx& main, configuration::Chest chest, Awards contents, bool offersNext) {
    main.StopSaying();  // why there was nothing a moment ago
    return Make<ChestContext>(main, chest, std::move(contents), offersNext);
}

namespace {

// Takes the first rows of the configuration and deals the rarities 0 to 3 in turn: the tenth item
// gets 9 % 4 = 1. With fewer rows than `count` there are fewer items.
Awards SampleItems(IMainScreenCtx& main, std::size_t count) {
    Awards items;
    for (const auto& [name, row] : main.GameCtx().GameConfig().Logic().Items.Items) {
        if (items.size() < count) items.push_back(ItemAward{name, static_cast<ItemRarity>(items.size() % 4)});
    }
    return items;
}

}  // namespace

const NamedWindow OneItem("chest", [](auto& main) {
    return ChestWindow(main, configuration::Chest::Golden, SampleItems(main, 1), true);
});
// Ten cards fill two rows of five.
const NamedWindow TenItems("chest-pack", [](auto& main) {
    return ChestWindow(main, configuration::Chest::ObsidianPack, SampleItems(main, 10), false);
});

}  // namespace game
