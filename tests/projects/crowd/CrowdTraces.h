#pragma once

#include <string>
#include <vector>

namespace Morvik {

// What a match of the crowd writes as errors for its developers.
inline const std::vector<std::string> crowdTraces = {
    "Too more calls: ",
    "SET TARGET!!!",
    "KILL: ",
    "DEATH: ",
    "; New PAGE: ",  // an event that waits for the window of another
    " / ",           // frames a second, memory and so on
};

}  // namespace Morvik
