#include "SampleRoom.h"
SampleRoom::SampleRoom() {}
void SampleRoom::Step(float) {}
