#pragma once
#include "engine/core/TypeInfo.h"

namespace engine {

void CopyMembers(void* to, const RecordInfo& toInfo, const void* from, const RecordInfo& fromInfo);

// Gives a described record every member of another one that has the same name and type there.
template <class To, class From>
void CopyMembers(To& to, const From& from) {
    CopyMembers(&to, TypeOf<To>().template As<RecordInfo>(), &from, TypeOf<From>().template As<RecordInfo>());
}

}  // namespace engine
