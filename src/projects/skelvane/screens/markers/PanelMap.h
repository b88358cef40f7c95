#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/messages/Message.h"
#include "engine/device/Input.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "ui/windows/PanelBase.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Slider;
}  // namespace engine

namespace Morvik {

class IMapObject;
class ItemMapInteractive;
class ItemMapLevelButton;

// The plan of the battle's map with its markers. It follows the player's unit until he drags it.
class PanelMap : public PanelBase {
 public:
  Ref<engine::Image> imageMap;             // it is moved and scaled
  Ref<engine::Rectangle> interactsParent;  // of the markers; it covers the plan, and has its scale
  Ref<engine::Rectangle> levelButtonsPlacer;
  Ref<engine::Slider> sliderMapScale;  // 0 to 1, the share of `maxScale`
  Ref<engine::Button> buttonUpScale, buttonDownScale;
  Ref<engine::Button> buttonBind;  // lets the plan follow the unit, or frees it
  Ref<engine::Image> imageButtonBind;
  Ref<engine::Sprite> spriteBinded, spriteUnBinded;
  float scaleStep = 0.1f;  // of the slider, for each press of a zoom button
  float maxScale = 3;
  float minScale = 0.5f;
  float lerpScaleSpeed = 0.1f;   // the share of the remaining zoom that a second would cover
  float touchScaleCoef = 0.01f;  // the speed of pinch and wheel

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  void AddMarker(IMapObject* thing);
  void Forget();
  void UpdateMap();
  void UpdateLevelButtons(int32_t count);
  void OnScaleChanged(float share);
  void ChangeScale(float step);
  Routine Zoom(float target);
  void SetScale(float scale);
  void ReadMouse(const engine::Input& input);
  void ReadTouches(const engine::Input& input);
  void Drag(const engine::Vector2& pixels);
  // From the plan's own directions to those of the screen.
  engine::Vector2 Turned(const engine::Vector2& onPlan) const;
  void MoveMap(const engine::Vector2& position);
  void SetBinded(bool binded);
  void FocusOnPlayer();
  engine::Rectangle* Plan() const;

  std::vector<Ref<ItemMapInteractive>> markers_;
  std::vector<Ref<ItemMapLevelButton>> levelButtons_;  // by floor
  Link<ItemMapInteractive> myMarker_;
  int32_t curLevel_ = 0;
  bool binded_ = true;
  engine::Vector3 lastPosition_;                 // of the player's unit
  std::optional<engine::Vector2> mouseDownPos_;  // where the last step of a running drag ended
  std::optional<float> oldDistance_;             // between the fingers of a running pinch
  Routine zoom_;
};

}  // namespace Morvik
