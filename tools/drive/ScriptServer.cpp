/*
 * Plays the configuration server for a script. It reads the rules and texts stored with the build,
 * alters them as the script's word demands, and offers them at local addresses. The login reply
 * carries the hashes and addresses of both documents, from which the game can tell what it has to
 * load. Each accepted call of Answer renews all the replies, and those for tools are made from the
 * same rules with other energy limits.
 */
#include "ScriptServer.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/core/ContentFolder.h"
#include "engine/core/Describe.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

using configuration::HashExtractor;
using configuration::SecurityUtilities;

namespace {

struct Login {
    std::string UpdateStatus, ABVersion = "script", Configuration = "script";
    std::string CompressedConfigurationHash, CompressedLocalizationHash;
    std::string CompressedConfigurationAddress, CompressedLocalizationAddress;
};
DESCRIBE(Login, UpdateStatus, ABVersion, Configuration, CompressedConfigurationHash,
         CompressedLocalizationHash, CompressedConfigurationAddress, CompressedLocalizationAddress)

struct Published {
    std::string CompressedUrl;
};
DESCRIBE(Published, CompressedUrl)

struct Reply {
    std::int32_t StatusCode = 200;
    std::string Body;
};
DESCRIBE(Reply, StatusCode, Body)

// The document that came with the game.
std::string ReadEmbedded(const std::string& name) {
    const auto text =
        configuration::StoredDocument::Decrypt(engine::ContentFolder("build/content").Read(name));
    if (!text) throw engine::GameError(name + " can't be read");
    return *text;
}

// With offers of something that nobody knows.
std::string WithoutGems(std::string rules) {
    constexpr std::string_view Gems = "hard_";
    // Four letters are replaced and the underscore stays, so "hard_12" becomes "gone_12". The new
    // text no longer matches, so searching again from the same place moves on and the loop ends.
    for (auto at = rules.find(Gems); at != rules.npos; at = rules.find(Gems, at))
        rules.replace(at, 4, "gone");
    return rules;
}

std::string WithEnergy(std::string rules, int maximum) {
    constexpr std::string_view Member = "\"IdleEnergyMaximum\":";
    const auto at = rules.find(Member);
    if (at == rules.npos) throw engine::GameError("the rules don't limit the energy");
    const auto number = at + Member.size();
    // Replaces what stands between the colon and the next comma or brace: with a maximum of 30,
    // "IdleEnergyMaximum":20, becomes "IdleEnergyMaximum":30, and the rest stays. Only the first
    // such member is changed.
    return rules.replace(number, rules.find_first_of(",}", number) - number, std::to_string(maximum));
}

// The header promises the whole size but half the bytes follow: of 1000 announced, 500 are sent.
// The reader can thus tell a broken download from a short document.
std::string HalfOf(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           body.substr(0, body.size() / 2);
}

}  // namespace

void ScriptServer::Answer(const std::string& what) {
    // These four words raise the version, so each such call serves one line break more than the
    // last and the hashes change. The others add none and serve the stored documents as they are.
    const bool isNew = what == "new" || what == "dying" || what == "garbled" || what == "faulty";
    const bool isUpdate = what == "available" || what == "required";
    if (!isNew && !isUpdate && what != "current") throw engine::GameError("the server can't say " + what);

    // An empty line more makes a new document of an old one.
    const std::string more(isNew ? ++_version : 0, '\n');
    std::string rules = ReadEmbedded("Configuration/fbase.txt") + more;
    if (what == "faulty") rules = WithoutGems(std::move(rules));
    const std::string texts = ReadEmbedded("Localization/nunit.txt") + more;
    const std::string packedRules = SecurityUtilities::Compress(rules);
    if (what == "dying") {
        _server.Answer("/rules", HalfOf(packedRules));
    } else {
        _server.AnswerBody("/rules", what == "garbled" ? "<html>Log in to this network</html>" : packedRules);
    }
    _server.AnswerBody("/texts", SecurityUtilities::Compress(texts));
    AnswerTools(rules);
    // The hashes are those of the unpacked documents, even when the download is cut short or
    // garbled, so the login itself gives no hint of the trouble.
    AnswerLogin(isUpdate ? what : "ok", HashExtractor::ComputeHash(rules), HashExtractor::ComputeHash(texts));
}

void ScriptServer::AnswerTools(const std::string& rules) {
    const Published published{_server.Url("/published")};
    // A published name leads to an address where the packed rules lie, while a draft comes
    // unpacked within the reply itself. The different limits, 30 and 40, show which of the two was
    // fetched.
    _server.AnswerBody("/published", SecurityUtilities::Compress(WithEnergy(rules, 30)));
    _server.AnswerBody("/names", engine::WriteJson(Reply{200, engine::WriteJson(published)}));
    _server.AnswerBody("/drafts", engine::WriteJson(Reply{200, WithEnergy(rules, 40)}));
}

void ScriptServer::AnswerLogin(const std::string& status, const std::string& rulesHash,
                               const std::string& textsHash) {
    Login login{.UpdateStatus = status,
                .CompressedConfigurationHash = rulesHash,
                .CompressedLocalizationHash = textsHash,
                .CompressedConfigurationAddress = _server.Url("/rules"),
                .CompressedLocalizationAddress = _server.Url("/texts")};
    _server.AnswerBody("/login", engine::WriteJson(Reply{200, engine::WriteJson(login)}));
}
