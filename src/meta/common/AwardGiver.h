#pragma once
#include "meta/AMetaController.h"
#include "profile/items/InventoryState.h"

namespace game {

class ChestEntryState;

// Gives the player awards of every kind, within an operation.
class AwardGiver final : public AMetaController {
public:
    // Where they come from, for analytics: see MetaCommonController.
    struct Origin {
        std::string source;
        std::string offer;
        bool adMultiplier;
    };

    AwardGiver(MetaContext& meta, Origin origin) : AMetaController(meta), _origin(std::move(origin)) {}

    // Whether the rules know what it names. Whoever takes a payment for it asks first.
    bool CanGive(const Award& award) const;
    // What it was in detail. What the rules don't know is skipped, and the log tells it.
    Awards Give(const Award& award);
    void Give(std::shared_ptr<Item> item);

private:
    bool IsKnown(const Award& award) const;
    Awards Add(const SoftCurrencyAward& award);
    Awards Add(const HardCurrencyAward& award);
    Awards Add(const EnergyAward& award);
    Awards Add(const ExperienceAward& award);
    Awards Add(const TabletAward& award);
    Awards Add(const TicketAward& award);
    Awards Add(const TokenAward& award);
    Awards Add(const ReviveAward& award);
    Awards Add(const SilverKeyAward& award);
    Awards Add(const GoldenKeyAward& award);
    Awards Add(const ObsidianKeyAward& award);
    Awards Add(const MaterialsKeyAward& award);
    Awards Add(const MaterialAward& award);
    Awards Add(const RandomMaterialAward& award);
    Awards Add(const HideAward& award);
    Awards Add(const PotionAward& award);
    Awards Add(const ItemAward& award);
    Awards Add(const RandomItemAward& award);
    Awards Add(const HeroAward& award);
    Awards Add(const LeaderboardScoreAward&) { return {}; }
    Awards Add(const PassAward&) { return {}; }

    template <class TPocket, class TTrack>
    Awards AddToPocket(const Pockets<TPocket>& pockets, const std::string& name, const Award& award,
                       void (InventoryState::*add)(const std::string&, int32_t), TTrack track);
    Awards AddCounted(const Award& award, const framework::ReadOnlyProperty<int32_t>& owned,
                      void (InventoryState::*add)(int32_t),
                      void (WrapperAnalyticsService::*track)(int32_t, int32_t, const std::string&,
                                                             const std::string&, bool));
    void AddKeys(ChestEntryState& chest, int32_t count, const char* kind);

    Origin _origin;
};

}  // namespace game
