#pragma once
#include <string>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

// A small window above everything else, such as an alert.
struct Modal {
    static constexpr int TimeRanOut = -1;

    std::string title, text;
    std::vector<std::string> buttons;
    float seconds = 0;  // after which it closes by itself, shown as a countdown; 0: stays
};

// Shows such windows. The user interface provides it while there is one.
class IModalPresenter {
public:
    virtual ~IModalPresenter() = default;
    // `closed` gets the place of the pressed button, or TimeRanOut; once, and not before Show returns.
    virtual void Show(const Modal& modal, Callback<void(int)> closed) = 0;
};

}  // namespace engine
