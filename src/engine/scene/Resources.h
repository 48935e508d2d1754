#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>

#include "engine/core/ContentFolder.h"

namespace engine {

// What is read from the content folder, by path without the ending ("Enemies/slime"). Each thing is read once
// and shared. One exists while the game runs.
//
// A type becomes an asset by a function
//     static std::shared_ptr<const T> T::Load(Resources&, const std::string& path)
// that throws GameError with the place of the fault.
class Resources {
public:
    // What the content compiler made of the folder stands in one of its own.
    explicit Resources(ContentFolder folder, std::optional<ContentFolder> made = {});
    Resources(const Resources&) = delete;
    Resources& operator=(const Resources&) = delete;
    ~Resources();
    // Throws GameError when there is none.
    static Resources& Current();

    const ContentFolder& Folder() const { return _folder; }

    // Null when it is missing or broken; the fault is logged, once.
    template <class T>
    std::shared_ptr<const T> Load(const std::string& path) {
        return std::static_pointer_cast<const T>(
            Find(typeid(T), path,
                 [](Resources& resources, const std::string& name) -> std::shared_ptr<const void> {
                     return T::Load(resources, name);
                 }));
    }
    // A text file, whatever its ending. Nothing when there is none.
    std::optional<std::string> Text(const std::string& path) const;

private:
    using Loader = std::shared_ptr<const void> (*)(Resources&, const std::string&);
    std::shared_ptr<const void> Find(std::type_index type, const std::string& path, Loader load);

    ContentFolder _folder;
    std::optional<ContentFolder> _made;
    std::map<std::type_index, std::map<std::string, std::shared_ptr<const void>>> _loaded;
};

}  // namespace engine
