#pragma once

// The hand that touches the game, whoever leads it: one finger taps, the thumb lies on the stick.
constexpr int Finger = 1, Thumb = 2;
