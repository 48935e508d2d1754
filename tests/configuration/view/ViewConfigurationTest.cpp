/*
 * Checks how the XML of a view becomes a ViewConfiguration and how lookups in it answer names that
 * are untidy, unknown or empty. The fixture's Read parses a small document and keeps the reported
 * faults beside the view it returns. Documents refer to sprites and content files by name, so the
 * constructor opens the art and writes stub files before a case reads anything. The last test
 * loads the game's own content instead, with the log captured.
 */
#include <gmock/gmock.h>

#include <set>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/RunningGame.h"
#include "configuration/view/ViewConfiguration.h"
#include "configuration/view/ViewReader.h"
#include "engine/core/IRandom.h"
#include "engine/ui/UiSystem.h"
#include "framework/TestContext.h"

namespace configuration {
namespace {

using testing::ElementsAre;

class ViewConfigurationTest : public testing::Test {
protected:
    ViewConfigurationTest() {
        // A static initialiser runs once per process, so later cases share the art opened by the
        // first.
        static const bool open = [] {
            engine::UiSystem::Get().Open(PROJECT_FOLDER "/build/art");
            return true;
        }();
        (void)open;
        // The sound case depends on these differences: hit with and without a number, a suffix
        // that is no number, and a song in a subfolder.
        for (const char* file :
             {"sounds/hit.xml", "sounds/hit-1.xml", "sounds/Hit-02.xml", "sounds/fire-x.xml",
              "sounds/music/song-1.xml", "heroes/Tilly.xml", "heroes/bramble.xml"}) {
            _game.WriteContent(file, "<sound/>");
        }
    }
    ViewConfiguration Read(const std::string& text) {
        ViewConfiguration view;
        // Each Read replaces the faults, and a case that doesn't compare them passes in spite of
        // them.
        _faults = ReadView(engine::XmlFile("view.xml", text), view);
        return view;
    }

    RunningGame _game;
    std::string _faults;
};

std::string NameOf(const engine::SpriteRef& sprite) { return sprite ? sprite->name : "none"; }

TEST_F(ViewConfigurationTest, GivesEachThingItsPicture) {
    const auto ui = Read(R"(<view><UI Items="gem, coin" DefaultItem="box" Talents="star" EventRewards="key">
                                <Slots Weapon="bow"/><RarityColors epic="#ff0000"/>
                            </UI></view>)")
                        .UI;
    // Items match without regard to case or leading spaces, and an unknown or empty name falls
    // back to DefaultItem. Talents below match exactly and have no such fallback.
    EXPECT_EQ(NameOf(GetItemSprite(ui, " GEM")), "gem");
    EXPECT_EQ(NameOf(GetItemSprite(ui, "spoon")), "box");
    EXPECT_EQ(NameOf(GetItemSprite(ui, "")), "box");
    EXPECT_EQ(NameOf(GetTalentIcon(ui, "star")), "star");
    EXPECT_EQ(NameOf(GetTalentIcon(ui, "Star")), "none");
    EXPECT_EQ(NameOf(GetEventRewardSprite(ui, "spoon")), "none");
    EXPECT_EQ(NameOf(ui.Slots.at(ItemType::Weapon).Get()), "bow");
    EXPECT_EQ(ui.RarityColors.at(ItemRarity::Epic), glm::vec4(1, 0, 0, 1));
    EXPECT_EQ(ui.Colors.RTFPositive, "lime");
}

TEST_F(ViewConfigurationTest, PlaysOneOfSeveralSounds) {
    const auto audio = Read(R"(<view><Audio Folder="sounds" Sounds="sounds/hit 0.5"/></view>)").Audio;
    const auto heard = [&](std::string_view name) {
        // The fixed seed makes the 100 draws repeatable, and there are enough of them for three
        // clips to turn up.
        engine::Random random(1);
        std::set<std::string> names;
        for (int i = 0; i < 100; ++i) {
            const auto* binding = audio.GetAudioClip(name, random);
            if (binding) names.emplace(binding->Clip.Name());
        }
        return names;
    };
    // The set sorts by character code, so the capital H comes first. A bare name picks among its
    // numbered variants, a numbered one gets only itself.
    EXPECT_THAT(heard("HIT "), ElementsAre("Hit-02", "hit", "hit-1"));
    EXPECT_THAT(heard("hit-02"), ElementsAre("Hit-02"));
    EXPECT_THAT(heard("fire"), ElementsAre());
    EXPECT_THAT(heard("song"), ElementsAre());
    EXPECT_EQ(audio.Sounds[0].Volume, 0.5f);
    EXPECT_EQ(audio.GetMusicClip("song", 3)->Clip.Name(), "song-1");
}

TEST_F(ViewConfigurationTest, FindsProjectilesAndHeroesOrTheDefault) {
    const auto view = Read(R"(<view>
        <Projectiles><DefaultInstanced Name="none"/>
            <Instanced><View Name="Arrow" ShadowScale="2"/><View Name="arrow"/></Instanced></Projectiles>
        <Player PlayerViews="heroes/bramble, heroes/Tilly"/></view>)");
    // Arrow and arrow count as one name, and the 2 belongs to the first of them, so the first
    // entry wins.
    EXPECT_EQ(view.Projectiles.GetInstancedView(" arrow").ShadowScale, 2);
    EXPECT_EQ(view.Projectiles.GetInstancedView("").Name, "none");
    EXPECT_EQ(GetPlayerView(view.Player, "tilly", "bramble").Name(), "Tilly");
    EXPECT_EQ(GetPlayerView(view.Player, "", "bramble").Name(), "bramble");
    EXPECT_FALSE(GetPlayerView(view.Player, "", ""));
}

TEST_F(ViewConfigurationTest, ReportsAllFaultsWithTheirPlace) {
    Read(R"(<view>
        <UI Gem="gemm" Colour="red"><Slots Nose="gem"/></UI>
        <Enemies FlameEffect="flame" BoltDuration="long"/>
        <VisualEffects><Entries><Entry Name="Fire" View="heroes/nobody"/></Entries></VisualEffects>
        <Projectiles DefaultObstacleHitEffect="fire"/>
    </view>)");
    EXPECT_EQ(_faults,
              "view.xml:2:10: Gem: there is no \"gemm\"\n"
              "view.xml:2:10: UIViewConfiguration has no \"Colour\"\n"
              "view.xml:2:38: there is no ItemType \"Nose\"\n"
              "view.xml:3:10: BoltDuration: \"long\" is no number\n"
              "view.xml:4:34: View: there is no \"heroes/nobody\"\n"
              "view.xml:3:10: there is no effect \"flame\"");
}

TEST_F(ViewConfigurationTest, TheFirstRaidIsTheFirstThatCountsAfterThoseSkipped) {
    LogicalConfiguration logic;
    for (const auto& [name, index] : {std::pair("Test", -1), {"C", 2}, {" A", 0}, {"B ", 1}}) {
        logic.Raids.Raids.emplace_back();
        logic.Raids.Raids.back().Name = name;
        logic.Raids.Raids.back().Index = index;
    }
    logic.Constants.ABWorkaroundSkipRaids = 1;
    const GameConfiguration game(std::make_shared<ViewConfiguration>(),
                                 std::make_shared<LogicalConfiguration>(std::move(logic)));
    // Index -1 drops Test, the others sort to A, B, C, and skipping one leaves B, which comes back
    // trimmed and in lower case.
    EXPECT_EQ(FirstRaid(game), "b");
    EXPECT_TRUE(IsTutorial("The_TUTOR"));
}

}  // namespace

// The game's own file.
TEST(ViewConfiguration, HasNoFaults) {
    engine::UiSystem::Get().Open(PROJECT_FOLDER "/build/art");
    engine::Resources resources(engine::ContentFolder(PROJECT_FOLDER "/content"));
    framework::CapturedLog log;
    ASSERT_TRUE(resources.Load<ViewConfiguration>("view"));
    EXPECT_THAT(log.lines, ElementsAre());
}

}  // namespace configuration
