#pragma once

#include <cstdint>
#include <vector>

namespace Morvik {

// The place of one of the weights, each with a chance of its share of their sum; -1 when there are none. A
// negative one counts as 0.
int32_t WeightedPick(const std::vector<float>& weights);

}  // namespace Morvik
