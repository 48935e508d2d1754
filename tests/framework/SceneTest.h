/*
 * Gives each test a running frame and a temporary content folder, into which it writes the files
 * it wants to load. Instantiate takes a layout as text through such a file, so it is loaded as
 * real content is.
 */
#pragma once
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/TestContext.h"
#include "framework/ui/RegisterViews.h"

namespace framework {

// A running frame with a content folder of its own.
class SceneTest : public testing::Test {
protected:
    SceneTest() { RegisterViews(); }

    void Write(const std::string& name, const std::string& text) {
        const auto path = folder.Path() / name;
        std::filesystem::create_directories(path.parent_path());
        // The stream closes at the end of this statement, so the file is complete before it is
        // loaded.
        std::ofstream(path) << text;
    }
    // An object made of a layout.
    engine::Handle<engine::SceneObject> Instantiate(const std::string& layout) {
        // A number for each layout keeps several of one test apart.
        const auto name = "layout" + std::to_string(++_layouts);
        Write(name + ".xml", layout);
        return resources.Load<engine::Template>(name)->Instantiate();
    }

    // Must stay above the resources, which are built from its path.
    engine::TemporaryFolder folder;
    engine::Frame frame;
    engine::Resources resources{engine::ContentFolder(folder.Path())};
    CapturedLog log;

private:
    int _layouts = 0;
};

}  // namespace framework
