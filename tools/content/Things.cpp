/*
 * Tells whether a name of a given kind, such as a sound, a sprite or a room, stands for something
 * that the content has. The table Kinds holds a test for each kind and the place where its things
 * are listed; FindKind looks a kind up for both public methods. Callers ask IsKind first, because
 * Fault takes it for granted that the kind exists. Fault then gives an empty text if all is well,
 * or the rest of a sentence about the name. A new kind needs just a row in the table.
 */
#include "Things.h"

#include <algorithm>
#include <filesystem>

#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/IRandom.h"

using configuration::RowKey;
using configuration::UIViewConfiguration;
using configuration::ViewConfiguration;

namespace {

// Exists is a plain function pointer, so a lambda in the table can't capture anything; what it
// needs comes in through content.
struct ThingKind {
    std::string_view Name;
    const char* Place;
    bool (*Exists)(const Content& content, const std::string& name);
};

// The entry's name is turned into a row key, but the name asked for isn't: it must be a key
// already, or nothing will match.
template <class Entries>
bool HasEntry(const Entries& entries, const std::string& name) {
    return std::ranges::any_of(entries, [&](const auto& entry) { return RowKey(entry.Name) == name; });
}

bool HasTemplate(const std::vector<configuration::TemplateAsset>& views, const std::string& name) {
    return std::ranges::any_of(views, [&](const auto& view) { return RowKey(view.Name()) == name; });
}

// The sprite set is a template argument, so each set gets a function of its own with the signature
// that Exists wants. This spares the table a lambda for each set.
template <configuration::SpriteSet UIViewConfiguration::*Set>
bool HasSprite(const Content& content, const std::string& name) {
    return (content.View.UI.*Set).Find(name) != nullptr;
}

bool HasSound(const Content& content, const std::string& name) {
    // GetAudioClip wants a source of chance. Which clip it picks doesn't matter here, just whether
    // there is one, so a fixed seed will do.
    engine::Random any(0);
    return content.View.Audio.GetAudioClip(name, any) != nullptr;
}

// Place follows "content/" in the message of Fault, so it names a path there, with the element
// where one is meant.
constexpr ThingKind Kinds[] = {
    {"ability icon", "view.xml: UI Abilities", HasSprite<&UIViewConfiguration::Abilities>},
    {"event background", "view.xml: UI EventBackgrounds", HasSprite<&UIViewConfiguration::EventBackgrounds>},
    {"event reward", "view.xml: UI EventRewards", HasSprite<&UIViewConfiguration::EventRewards>},
    {"event splash", "view.xml: UI EventSplashBackgrounds",
     HasSprite<&UIViewConfiguration::EventSplashBackgrounds>},
    {"hide sprite", "view.xml: UI Hides", HasSprite<&UIViewConfiguration::Hides>},
    {"item sprite", "view.xml: UI Items", HasSprite<&UIViewConfiguration::Items>},
    {"league icon", "view.xml: UI Leagues", HasSprite<&UIViewConfiguration::Leagues>},
    {"material sprite", "view.xml: UI Materials", HasSprite<&UIViewConfiguration::Materials>},
    {"picture", "art",
     [](const Content&, const std::string& name) {
         // Looks among the built sprites, not in content, so the art must have been built before,
         // and the path counts from the working directory.
         return std::filesystem::exists("build/art/sprites/" + name + ".png");
     }},
    {"portrait", "view.xml: UI HeroPortraits", HasSprite<&UIViewConfiguration::HeroPortraits>},
    {"portrait thumb", "view.xml: UI HeroPortraitsThumbs",
     HasSprite<&UIViewConfiguration::HeroPortraitsThumbs>},
    {"potion sprite", "view.xml: UI Potions", HasSprite<&UIViewConfiguration::Potions>},
    {"promotion icon", "view.xml: UI Promotions", HasSprite<&UIViewConfiguration::Promotions>},
    {"raid image", "view.xml: UI Raids", HasSprite<&UIViewConfiguration::Raids>},
    {"recipe sprite", "view.xml: UI InnkeeperRecipes", HasSprite<&UIViewConfiguration::InnkeeperRecipes>},
    {"talent icon", "view.xml: UI Talents", HasSprite<&UIViewConfiguration::Talents>},

    {"effect", "view.xml: VisualEffects Entries",
     [](const Content& content, const std::string& name) {
         return HasEntry(content.View.VisualEffects.Entries, name);
     }},
    {"hero", "view.xml: Player PlayerViews",
     [](const Content& content, const std::string& name) {
         return HasTemplate(content.View.Player.PlayerViews, name);
     }},
    {"pet", "view.xml: Pets Views",
     [](const Content& content, const std::string& name) {
         return HasTemplate(content.View.Pets.Views, name);
     }},
    {"shot", "view.xml: Projectiles Instanced",
     [](const Content& content, const std::string& name) {
         return HasEntry(content.View.Projectiles.Instanced, name);
     }},
    {"sound", "sounds", HasSound},
    {"weapon", "view.xml: Player PlayerWeaponConfig Weapons",
     [](const Content& content, const std::string& name) {
         return HasEntry(content.View.Player.PlayerWeaponConfig.Weapons, name);
     }},

    {"enemy", "templates/Enemies",
     [](const Content& content, const std::string& name) {
         // Paths given to Folder count from the content folder, unlike those of the pictures
         // above.
         return content.Folder.Has("templates/Enemies/" + name + ".xml");
     }},
    {"enemy's look", "looks/enemies",
     [](const Content& content, const std::string& name) {
         return content.Folder.Has("looks/enemies/" + name + ".xml");
     }},
    {"offer layout", "views/offers/promotions",
     [](const Content& content, const std::string& name) {
         return content.Folder.Has("views/offers/promotions/" + name + ".xml");
     }},
    {"room", "layouts",
     [](const Content& content, const std::string& name) {
         const auto slash = name.find('/');  // of other tiles: frost/pond
         // frost/pond needs layouts/pond.txt and layouts/tiles/frost.xml. For plain pond there is
         // no slash: npos + 1 wraps to 0, so substr takes the whole name, and no tile set is asked
         // for.
         return content.Folder.Has("layouts/" + name.substr(slash + 1) + ".txt") &&
                (slash == name.npos || content.Folder.Has("layouts/tiles/" + name.substr(0, slash) + ".xml"));
     }},
    {"window", "views",
     [](const Content& content, const std::string& name) {
         return std::ranges::any_of(content.Folder.List("views", ".xml"), [&](const std::string& view) {
             // The slash in front makes the whole file name count: shop finds views/shop.xml, but
             // not views/workshop.xml.
             return view.ends_with("/" + name + ".xml");
         });
     }},
    {"tile set", "layouts/tiles",
     [](const Content& content, const std::string& name) {
         return content.Folder.Has("layouts/tiles/" + name + ".xml");
     }},
};

const ThingKind* FindKind(std::string_view name) {
    // Compares the Name of each row exactly, with case and spaces: "Hero" is no kind, "hero" is.
    const auto kind = std::ranges::find(Kinds, name, &ThingKind::Name);
    return kind == std::end(Kinds) ? nullptr : kind;
}

}  // namespace

bool Things::IsKind(std::string_view kind) { return FindKind(kind) != nullptr; }

std::string Things::Fault(std::string_view kindName, const std::string& name) {
    // Dereferenced without a test: an unknown kind has to be turned away through IsKind
    // beforehand.
    const ThingKind& kind = *FindKind(kindName);
    // "none" is allowed for every kind and is tested first, so no thing of that name is looked
    // for.
    if (name == "none" || kind.Exists(_content, name)) return "";
    // The caller puts the name in front. For a hero the text reads "is no hero; allowed: one of
    // content/view.xml: Player PlayerViews".
    return "is no " + std::string(kindName) + "; allowed: one of content/" + kind.Place;
}
