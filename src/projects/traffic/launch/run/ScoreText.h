#pragma once

#include <string>

namespace Morvik {

// "12 m": the rounded score with its unit. A unit may have a text of its own for a single one, as
// "unit_point_one".
std::string ScoreText(float score, const std::string& metric);

// "x1.5", and "x1,5" in Russian.
std::string FactorText(float factor);

// "Distance x2": what the score is, and by how much it is multiplied.
std::string ScoreCaption(const std::string& caption, float multiplier);

}  // namespace Morvik
