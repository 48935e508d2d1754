/*
 * Binds labels, objects and badges to reactive values. Each function subscribes on the caller's
 * scope, and its callback writes the widget anew from the value it is given, so no state is kept
 * here between updates. Times come in as seconds and are split into whole units before they are
 * localized.
 */
#include "ui/parts/Show.h"

#include <algorithm>

#include "configuration/view/UIViewConfiguration.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "framework/ui/LocalizedText.h"
#include "ui/parts/NotifyCounter.h"

namespace game::Show {

using engine::Handle;
using engine::Label;

namespace {

constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = engine::SecondsPerDay;

}  // namespace

void Number(Scope& scope, const Value<std::int32_t>& value, Handle<Label> label) {
    value.Subscribe(scope, [label](std::int32_t now) { label->SetText(std::to_string(now)); });
}

void Price(Scope& scope, std::int32_t price, const Value<std::int32_t>& balance,
           const configuration::UIViewConfiguration& ui, Handle<Label> label) {
    label->SetText("x" + std::to_string(price));
    // The colours are held by reference, so the configuration must outlive the scope. A balance
    // equal to the price is enough: for 80, a balance of 79 is negative and 80 is neutral.
    balance.Subscribe(scope, [label, price, &colours = ui.Colors](std::int32_t now) {
        label->SetTint(now < price ? colours.Negative : colours.Neutral);
    });
}

void Visible(Scope& scope, const Value<bool>& value, Handle<engine::SceneObject> object) {
    value.Subscribe(scope, [object](bool now) { object->SetActive(now); });
}

void News(Scope& scope, const Value<bool>& value, Handle<NotifyCounter> badge) {
    value.Subscribe(scope, [badge](bool now) { now ? badge->Enable() : badge->Disable(); });
}

void News(Scope& scope, const Value<std::int32_t>& count, Handle<NotifyCounter> badge) {
    // Zero or less hides the badge instead of showing a count.
    count.Subscribe(scope, [badge](std::int32_t now) { now > 0 ? badge->Enable(now) : badge->Disable(); });
}

void ShortTimeLeft(Scope& scope, const Value<std::int64_t>& seconds, Handle<Label> label) {
    seconds.Subscribe(scope, [label](std::int64_t now) {
        const std::int64_t left = std::max<std::int64_t>(now, 0);
        if (left >= Day) return framework::Localize(*label, "short-time-days", left / Day);
        if (left >= Hour) return framework::Localize(*label, "short-time-hours", left / Hour);
        // Days and hours are rounded down but minutes up, so 61 seconds read as 2 minutes and only
        // 0 reads as 0.
        framework::Localize(*label, "short-time-minutes", (left + Minute - 1) / Minute);
    });
}

void TimeLeft(Scope& scope, const Value<std::int64_t>& seconds, const TimeTexts& texts, Handle<Label> label) {
    // `texts` is copied, but its strings are only pointers and must stay valid as long as the
    // scope. For example, 90061 seconds give 1 day, 1 hour, 1 minute, and 30 seconds are raised to
    // 1 minute.
    seconds.Subscribe(scope, [label, texts](std::int64_t now) {
        const std::int64_t left = now > 0 ? std::max(now, Minute) : 0;  // never "0 min" with some left
        if (left >= Day) {
            framework::Localize(*label, texts.days, left / Day, left % Day / Hour, left % Hour / Minute);
        } else {
            framework::Localize(*label, texts.hours, left / Hour, left % Hour / Minute);
        }
    });
}

}  // namespace game::Show
