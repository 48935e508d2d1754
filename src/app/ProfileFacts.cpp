#include "app/ProfileFacts.h"

#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/TimeInfo.h"

namespace game {

ProfileFacts ProfileFacts::Of(const IMetaContext& meta) {
    ProfileFacts facts;
    facts.eventsAvailable = meta.Transforms().EventsAvailable();
    facts.time = framework::Derive([](const TimeInfo& time) { return time.Timestamp(); }, meta.Time());
    return facts;
}

}  // namespace game
