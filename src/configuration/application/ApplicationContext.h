#pragma once
#include <string>
#include <string_view>

namespace configuration {

// Which build this is, and the player's group in A/B tests, which the server chooses and the device
// remembers.
class ApplicationContext {
public:
    ApplicationContext(std::string type, std::string version)
        : _type(std::move(type)), _version(std::move(version)) {}
    // From the text resource "APP_CONTEXT", "type;version"; what is missing there is empty.
    static ApplicationContext Restore();

    const std::string& Type() const { return _type; }  // "development", "production" …
    const std::string& Version() const { return _version; }

    std::string ABKey() const;
    void UpdateABKey(std::string_view value) const;

private:
    std::string _type, _version;
};

}  // namespace configuration
