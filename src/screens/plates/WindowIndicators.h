#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Camera;
}  // namespace engine

namespace Morvik {

// Makes a number for each Hit [point, damage, transform], and a name plate for each HighlighlerCreated
// [IHighlightable, always shown, IDamageHandler]. It has to cover the canvas.
class WindowIndicators : public Window {
 public:
  Ref<engine::Transform> parent;  // of the numbers

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void ShowDamage(const Params& parameters);

  Link<engine::Camera> camera_;
};

}  // namespace Morvik
