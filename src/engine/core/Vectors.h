#pragma once
#include <glm/glm.hpp>
#include <vector>

#include "engine/core/TypeInfo.h"

// Describes vectors, so that records may have them as members: a list of numbers. Fewer numbers than the
// vector has leave the others as they are.
namespace engine {

template <glm::length_t size>
std::vector<float> WriteVector(const glm::vec<size, float>& vector) {
    return std::vector<float>(&vector[0], &vector[0] + size);
}

template <glm::length_t size>
void ReadVector(glm::vec<size, float>& vector, const std::vector<float>& numbers) {
    for (glm::length_t i = 0; i < size && i < static_cast<glm::length_t>(numbers.size()); ++i) {
        vector[i] = numbers[static_cast<std::size_t>(i)];
    }
}

template <glm::length_t size>
const TypeInfo& DescribeType(Tag<glm::vec<size, float>>) {
    static constexpr FormInfo info =
        MakeForm<glm::vec<size, float>, &WriteVector<size>, &ReadVector<size>>("numbers");
    return info;
}

}  // namespace engine
