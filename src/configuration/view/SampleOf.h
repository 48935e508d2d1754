#pragma once
#include "configuration/view/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/scene/Template.h"

namespace configuration {

// The component of a template, to make copies of. Null when the file is missing or broken, or lacks it; the
// log says so.
template <class T>
T* SampleOf(const TemplateAsset& asset) {
    const auto file = asset.Get();  // kept with the other resources
    T* sample = file ? file->Prototype().GetComponent<T>() : nullptr;
    if (file && !sample) engine::Log::Error(asset.Path() + " has no " + engine::TypeName<T>());
    return sample;
}

}  // namespace configuration
