/*
 * Two script commands for trying out other rules. One downloads rules by name, refuses them if the
 * checks find faults, and starts the game anew with them; the other writes the rules last tried
 * into a content folder in encrypted form. The second relies on the session still holding what the
 * first gave it, and throws when there is nothing.
 */
#include <cstdio>

#include "../content/Rules.h"
#include "Arguments.h"
#include "Command.h"
#include "Session.h"
#include "configuration/resolver/ConfigurationResolverService.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/core/Json.h"
#include "engine/net/CurlHttp.h"
#include "engine/storage/Files.h"

namespace {

using configuration::ConfigurationResolverService;

// The same faults that the content compiler finds in rules made of sheets.
void Check(const std::string& rules) {
    Content content;
    engine::ReadJson(rules, content.Rules);
    CheckRules(content);
    std::string faults;
    // Gathers all faults, one to a line, before it throws, so that a single try shows the whole
    // list.
    for (const std::string& fault : content.Faults) faults += "\n" + fault;
    if (!faults.empty()) throw engine::GameError("nobody should play by these rules:" + faults);
}

ConfigurationResolverService::Rules Fetch(Session& session, const std::string& kind,
                                          const std::string& name) {
    if (kind != "published" && kind != "draft") throw engine::GameError("published or draft");
    const auto get =
        kind == "draft" ? &ConfigurationResolverService::Grab : &ConfigurationResolverService::DownloadByName;
    auto& program = session.Game();
    // The game itself may be offline.
    std::unique_ptr<engine::IHttp> network = std::make_unique<engine::CurlHttp>();
    // Lends the program a working HTTP client for this one request; the swap below gives its own
    // back, so the game stays as offline as it was.
    std::swap(program.Platform.Http, network);
    auto rules = get(program.Servers, name);
    std::swap(program.Platform.Http, network);
    return rules;
}

void TryRules(Session& session, Arguments& words) {
    const std::string kind = words.Word(), name = words.Word();
    const std::string rules = engine::WriteJson(*Fetch(session, kind, name));
    // Comes before UseRules, which closes the game: faulty rules leave the running one as it is.
    Check(rules);
    session.UseRules(rules);
    std::printf("plays by %s\n", name.c_str());
}

void Embed(Session& session, Arguments& words) {
    const std::filesystem::path folder = words.Text();
    if (session.TriedRules().empty()) throw engine::GameError("no rules were fetched yet");
    engine::ReplaceFile(folder / "Configuration/fbase.txt",
                        configuration::StoredDocument::Encrypt(session.TriedRules()));
}

}  // namespace

std::vector<Command> RulesCommands() {
    return {
        {"rules", "published|draft NAME",
         "gets these rules from the configuration server, checks them, and starts the game anew with them, "
         "offline",
         &TryRules},
        {"embed-rules", "FOLDER",
         "makes them the copy that a build comes with, until its sheets change: embed-rules build/content",
         &Embed},
    };
}
