#include "level/rewards/RewardPicture.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/RowKey.h"

namespace game {
namespace {

namespace Meta = configuration::Constants::Meta;

struct Find {
    const configuration::UIViewConfiguration& UI;
    const configuration::ItemsConfiguration& Items;

    RewardPicture operator()(const MaterialRewardDefinition& reward) const {
        const auto* row = Items.Materials.Find(configuration::RowKey(reward.Material));
        if (!row) return {};
        return {GetMaterialSprite(UI, row->Sprite), row->NameKey, reward.Count};
    }
    RewardPicture operator()(const HideRewardDefinition& reward) const {
        const auto* row = Items.Hides.Find(configuration::RowKey(reward.Hide));
        if (!row) return {};
        return {GetHideSprite(UI, row->Sprite), row->NameKey, reward.Count, row->Rarity};
    }
    RewardPicture operator()(const ItemRewardDefinition& reward) const {
        const auto* row = Items.Items.Find(configuration::RowKey(reward.Item));
        if (!row) return {};
        return {GetItemSprite(UI, row->Sprite), row->NameKey};
    }
    RewardPicture operator()(const TabletRewardDefinition& reward) const {
        return {UI.Tablet.Get(), Meta::TABLET_NAME_KEY, reward.Count};
    }
    RewardPicture operator()(const HardCurrencyRewardDefinition& reward) const {
        return {UI.Gem.Get(), "award-hard-label", reward.Count};
    }
    RewardPicture operator()(const EnergyRewardDefinition& reward) const {
        return {UI.Energy.Get(), "award-energy-label", reward.Count};
    }
    // Plain keys share a name.
    RewardPicture operator()(const SilverKeyRewardDefinition& reward) const {
        return {UI.SilverKey.Get(), "award-golden-key-label", reward.Count};
    }
    RewardPicture operator()(const GoldenKeyRewardDefinition& reward) const {
        return {UI.GoldenKey.Get(), "award-golden-key-label", reward.Count};
    }
    RewardPicture operator()(const MaterialsKeyRewardDefinition& reward) const {
        return {UI.MaterialsKey.Get(), "award-golden-key-label", reward.Count};
    }
    RewardPicture operator()(const ObsidianKeyRewardDefinition& reward) const {
        return {UI.ObsidianKey.Get(), "award-obsidian-key-label", reward.Count};
    }
    RewardPicture operator()(const TokenRewardDefinition& reward) const {
        return {GetMaterialSprite(UI, Meta::TOKEN_SPRITE), Meta::TOKEN_NAME_KEY, reward.Count};
    }
    RewardPicture operator()(const TicketRewardDefinition& reward) const {
        return {GetMaterialSprite(UI, Meta::TICKET_SPRITE), Meta::TICKET_NAME_KEY, reward.Count};
    }
    RewardPicture operator()(const ExperienceRewardDefinition&) const { return {}; }
    RewardPicture operator()(const RandomMaterialRewardDefinition&) const { return {}; }
};

}  // namespace

RewardPicture GetRewardPicture(const configuration::GameConfiguration& configuration,
                               const RewardDefinition& reward) {
    return std::visit(Find{configuration.View().UI, configuration.Logic().Items}, reward);
}

}  // namespace game
