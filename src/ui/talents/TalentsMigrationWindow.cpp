#include "configuration/constants/Localization.h"
#include "ui/screen/TalentsWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct TalentsMigrationView final : View {
    Text Description;
};
COMPONENT(TalentsMigrationView, Description)

// Tells how many coins an old player has got for the talents that are no more.
class TalentsMigrationContext final : public MainWindow<TalentsMigrationView> {
public:
    TalentsMigrationContext(IMainScreenCtx& main, std::int32_t compensation)
        : MainWindow(main, "views/talents/talents-migration"), _compensation(compensation) {}

private:
    void OnOpen(Handle<TalentsMigrationView> view, Scope&) override {
        using configuration::Constants::Localization::MIGRATION_TALENTS_V2_DESCRIPTION;
        framework::Localize(*view->Description, MIGRATION_TALENTS_V2_DESCRIPTION, _compensation);
    }

    std::int32_t _compensation;
};

}  // namespace

Window<> TalentsMigrationWindow(IMainScreenCtx& main, std::int32_t compensation) {
    return Make<TalentsMigrationContext>(main, compensation);
}

const NamedWindow TalentsMigration("talents-migration",
                                   [](auto& main) { return TalentsMigrationWindow(main, 1200); });

}  // namespace game
