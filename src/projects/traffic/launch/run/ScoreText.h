#pragma once

#include <string>

namespace Morvik {

// "12 m": the rounded score with its unit. A unit may have a text of its own for a single one, as
// "unit_point_one".
std::string ScoreText(float score, const std::string& metric);

}  // namespace Morvik
