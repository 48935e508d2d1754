#pragma once
#include <string>

#include "engine/scene/SceneObject.h"
#include "framework/services/ILocalizationService.h"

namespace engine {
class Label;
}

namespace framework {

// Keeps the label beside it in the player's language. Layouts write the key of a text behind an "@", as in
// `<text text="@shop-title"/>`, code calls Localize below. Other labels are left alone.
class LocalizedText final : public engine::Component {
public:
    // What fills the text's "{0}", "{1}" …, separated by ";".
    void SetArgs(std::string_view args);

    void Localize(std::string_view key) { Show(key, nullptr); }
    template <class First, class... Args>
    void Localize(std::string_view key, const First& first, const Args&... args) {
        Show(key, [first = Owned(first), ... args = Owned(args)](const std::string& text) {
            return engine::Format(text, first, args...);
        });
    }

private:
    using Fill = Callback<std::string(const std::string& text)>;

    static std::string Owned(std::string_view text) { return std::string(text); }
    template <class T>
    requires(!std::convertible_to<T, std::string_view>) static T Owned(const T& value) { return value; }

    void OnCreated() override;
    void Show(std::string_view key, Fill fill);
    void FollowLanguage();
    void Follow(ILocalizationService& service);
    void UpdateLocalization();

    std::string _key;
    Fill _fill;
    Subscription _resolved, _languageChanged;
};

// Shows a text of the table in a label, now and after each change of the language.
template <class... Args>
void Localize(engine::Component& label, std::string_view key, const Args&... args) {
    label.Owner().GetOrAddComponent<LocalizedText>().Localize(key, args...);
}

}  // namespace framework
