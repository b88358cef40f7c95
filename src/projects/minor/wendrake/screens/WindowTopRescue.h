#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik::UI::RESQUE {

// A place for a leaderboard, which nothing fills yet.
class WindowTopRescue : public Window {
 public:
  Ref<engine::Rectangle> place;
  std::vector<Ref<engine::Rectangle>> items;

  void UpdateInfo() {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::UI::RESQUE
