/*
 * Defines two constant lookup tables: the seconds of each update interval, and the colors that
 * UTDebug::FillInstance gives to new channels; a channel not listed keeps the default color of its
 * Item.
 */
#include "core/toolkit/UTCommon.h"

namespace Morvik {

const engine::Map<UTUpdate, float> UTCommon::UpdateIntervals = {
    {UTUpdate::Micro10, 0.01f}, {UTUpdate::Micro50, 0.05f}, {UTUpdate::Micro100, 0.1f},
    {UTUpdate::Micro200, 0.2f}, {UTUpdate::Micro300, 0.3f}, {UTUpdate::Micro400, 0.4f},
    {UTUpdate::Micro500, 0.5f}, {UTUpdate::Sec1, 1},        {UTUpdate::Sec5, 5},
};

// The float divisor matters, as 247 / 255 in integers is 0.
const engine::Map<DebugType, engine::Color> UTCommon::DebugColors = {
    {DebugType::Core, engine::Color::Red()},
    {DebugType::Events, {1, 247 / 255.0f, 158 / 255.0f, 1}},
    {DebugType::Manager, engine::Color::White()},
};

}  // namespace Morvik
