#include <gmock/gmock.h>

#include <limits>
#include <set>

#include "profile/TestProfile.h"

namespace game {
namespace {

using engine::Kind;

// What a start sets anew, and why.
const std::set<std::string_view> Renewed{
    "Workaround30Level",                        // says that it was done
    "InfiniteStepsDue",                         // none without a reward
    "DailyResetsIn",      "WeeklyResetsIn",     // follow the calendar
    "EquipGeneratedTime", "FuseGeneratedTime",  // of a peddler who isn't there
};

template <class T>
void Alter(T& number) {
    number += number < std::numeric_limits<T>::max() ? 1 : -1;
}

// A value that Store or Restore leaves out is lost when the game closes.
TEST(SavedValues, ComeBack) {
    TestProfile profile;
    const MetaSnapshot file = profile->Store();
    for (const auto& part : engine::TypeOf<MetaSnapshot>().As<engine::RecordInfo>().members) {
        if (part.type().kind != Kind::Optional) continue;
        const auto& optional = part.type().As<engine::OptionalInfo>();
        if (optional.element().kind != Kind::Record) continue;
        for (const auto& member : optional.element().As<engine::RecordInfo>().members) {
            const auto place = [&](const MetaSnapshot& of) {
                return const_cast<void*>(member.In(static_cast<const void*>(optional.get(part.In(&of)))));
            };
            MetaSnapshot changed = file;
            if (!optional.get(part.In(&changed)) || Renewed.contains(member.name)) continue;
            const Kind kind = member.type().kind;
            if (kind == Kind::Int32) {
                Alter(*static_cast<int32_t*>(place(changed)));
            } else if (kind == Kind::Int64) {
                Alter(*static_cast<int64_t*>(place(changed)));
            } else if (kind == Kind::Bool) {
                *static_cast<bool*>(place(changed)) ^= true;
            } else {
                continue;
            }
            profile.Restart(changed);
            const MetaSnapshot after = profile->Store();
            EXPECT_TRUE(engine::Equal(place(after), place(changed), member.type()))
                << part.name << " " << member.name << ": " << engine::ToText(place(changed), member.type())
                << " became " << engine::ToText(place(after), member.type());
        }
    }
}

}  // namespace
}  // namespace game
