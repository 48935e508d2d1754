#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"
#include "framework/lifetime/Event.h"

namespace framework {

// All texts that the player reads, in the present language. Languages are codes such as "en". Letter case and
// blanks around keys and languages don't matter.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;

    Event<> LanguageChanged;

    virtual const std::string& Current() const = 0;
    virtual const std::vector<std::string>& Supported() const = 0;
    // An unsupported language gives the first one of the table.
    virtual void LoadLanguage(std::string_view language) = 0;

    // An unknown key is logged and shown as "*key*".
    virtual std::string Localize(std::string_view key) const = 0;
    // Fills "{0}", "{1}" … with the arguments; throws a GameError when the text is malformed.
    template <class First, class... Args>
    std::string Localize(std::string_view key, const First& first, const Args&... args) const {
        return engine::Format(Localize(key), first, args...);
    }
};

}  // namespace framework
