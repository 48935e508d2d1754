/*
 * Decides how the game starts, and closes or reopens it. Most commands only check their words and
 * leave a setting with the session, which uses it for later starts. The restarts and the kill act
 * on the game itself, and one restart also compares what the player owns before and after.
 */
#include <ctime>

#include "Arguments.h"
#include "Command.h"
#include "Runs.h"
#include "Session.h"
#include "Witness.h"
#include "engine/core/SecondsPerDay.h"
#include "meta/IMetaContext.h"

using engine::SecondsPerDay;

namespace {

// Takes a time of day or a full date, both in UTC. The time of day means its next occurrence after
// now: at 10:00:00, "23:00:00Z" is today, but "10:00:00Z" is tomorrow, since it must be later than
// now.
std::int64_t ReadMoment(const std::string& text, std::int64_t now) {
    std::tm moment{};
    // strptime returns null when the text doesn't fit, and otherwise where it stopped. Anything
    // left over there is refused as well.
    if (const char* end = ::strptime(text.c_str(), "%H:%M:%SZ", &moment); end && !*end) {
        const std::int64_t today =
            now - now % SecondsPerDay + moment.tm_hour * 3600 + moment.tm_min * 60 + moment.tm_sec;
        return today > now ? today : today + SecondsPerDay;
    }
    // The failed try may have left something behind: from "2026-01-05T10:00:00Z" it has already
    // read 20 as the hour.
    moment = {};
    const char* end = ::strptime(text.c_str(), "%Y-%m-%dT%H:%M:%SZ", &moment);
    if (!end || *end) throw engine::GameError("\"" + text + "\" is no moment such as 2026-01-05T10:00:00Z");
    // timegm takes the fields as UTC, where mktime would apply the local time zone.
    return ::timegm(&moment);
}

// Both sides must be from 1 to 8192. Without an "x" the whole text is read as the width and the
// height is an empty text.
glm::ivec2 ReadSize(const std::string& text) {
    const std::size_t cross = text.find('x');
    const auto width = engine::ParseNumber<std::int32_t>(text.substr(0, cross));
    const auto height = engine::ParseNumber<std::int32_t>(cross < text.size() ? text.substr(cross + 1) : "");
    if (!width || !height || *width < 1 || *height < 1 || *width > 8192 || *height > 8192) {
        throw engine::GameError("\"" + text + "\" is no size such as 1080x1920");
    }
    return {*width, *height};
}

// The errors are settled while no game is open, after all that closing may log and before the new
// start adds its own.
void Restart(Session& session) {
    session.Close();
    session.Errors.Settle();
    session.Game();
}

}  // namespace

// The words behind each name are its usage and its help; the function reads its arguments in that
// same order.
std::vector<Command> StartCommands() {
    return {
        {"seed", "NUMBER", "where all chance begins",
         [](Session& session, Arguments& words) {
             // Read as signed, so negative seeds work too: -1 wraps to the largest 64-bit number.
             session.SetSeed(static_cast<std::uint64_t>(words.Number<std::int64_t>()));
         }},
        {"folder", "DIR", "the player's files; without it a new player's, forgotten at the end",
         [](Session& session, Arguments& words) { session.SetFolder(words.Text()); }},
        {"record", "FILE.wav",
         "all that is heard of the next game, and how loud it was; written when it closes",
         [](Session& session, Arguments& words) { session.Record(words.Text()); }},
        {"server", "URL", "the configuration server; without it there is no network",
         [](Session& session, Arguments& words) { session.SetServer(words.Word()); }},
        {"serve", "current|new|available|required|dying|garbled|faulty",
         "a configuration server of the script's own, and what it says from now on",
         [](Session& session, Arguments& words) { session.Serve(words.Word()); }},
        {"connection", "works|fails", "whether the next starts find any rules at all",
         [](Session& session, Arguments& words) {
             const std::string word = words.Word();
             // A mistyped word must not pass for "fails" and quietly cut the connection.
             if (word != "works" && word != "fails") throw engine::GameError("works or fails");
             session.SetConnection(word == "works");
         }},
        {"set", "KEY VALUE", "one of the game's small settings",
         [](Session& session, Arguments& words) {
             // Read in a statement of its own, because C++ doesn't fix the order in which
             // arguments of one call are evaluated; key and value could change places.
             const std::string key = words.Word();
             session.SetValue(key, words.Text());
         }},
        {"language", "CODE", "en, es, pt, ru, or long: with longer words than any real one has",
         [](Session& session, Arguments& words) { session.SetLanguage(words.Word()); }},
        {"clock", "MOMENT", "the device's time: 2026-01-05T10:00:00Z, or the next time that it is 10:00:00Z",
         [](Session& session, Arguments& words) {
             // "Next" is measured from the session's own clock, not from that of the machine.
             session.SetClock(ReadMoment(words.Word(), session.Clock()));
         }},
        {"zone", "NAME", "the device's time zone: Europe/Berlin",
         [](Session& session, Arguments& words) { session.SetZone(words.Word()); }},
        {"size", "WIDTHxHEIGHT", "of the window, in pixels",
         [](Session& session, Arguments& words) { session.SetSize(ReadSize(words.Word())); }},
        {"notches", "LEFT TOP RIGHT BOTTOM", "what the screen's edges hide, in pixels",
         [](Session& session, Arguments& words) {
             glm::vec4 notches;
             // The sides go into x, y, z and w in the order of the usage: left, top, right,
             // bottom.
             for (int side = 0; side < 4; ++side) notches[side] = words.Number<float>();
             session.SetNotches(notches);
         }},
        {"restart", "", "closes the game and opens it again, with the same player",
         [](Session& session, Arguments&) { Restart(session); }},
        {"restart-same", "", "the same, and he must have exactly what he had",
         [](Session& session, Arguments&) {
             // Asks for the game anew at each call, since the context from before the restart is
             // gone when the second count is made.
             const auto owned = [&] { return OwnedBy(GameOf(session)->MetaContext().State()); };
             const Counts before = owned();
             Restart(session);
             const Counts wrong = Difference(owned(), before);
             if (!wrong.empty()) throw engine::GameError("a new start changed the profile:" + ToText(wrong));
         }},
        {"kill", "", "ends the game as the system does, without a last save; the next command opens it again",
         [](Session& session, Arguments&) { session.Kill(); }},
    };
}
