#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Key.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Rect.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/TextGraphic.h"

struct ImGuiContext;

namespace engine {

class Painter;

// What a pass is about. A key that a text field has made use of is Used.
ENGINE_ENUM(GuiEvent, int32_t, Draw, KeyDown, Used)

// Windows, texts, fields and buttons for the developers' own tools, drawn over everything else:
// Client::Current().Of<Gui>(). They exist only while they are called: whoever shows some listens to `passes`
// and calls the functions below each time.
//
//   void Tool::WhenEnabled() { Client::Current().Of<Gui>().passes.Add(this, &Tool::Draw); }
//   void Tool::Draw() { if (gui.Button({5, 5, 80, 40}, "Reset")) Reset(); }
class Gui {
 public:
  // One for each key that was pressed in this frame, then one that is drawn.
  engine::Event<> passes;

  Gui() = default;
  ~Gui();
  Gui(const Gui&) = delete;

  // Places are in pixels from the upper left corner: that of the screen, or of the window in which something
  // stands.
  void BeginWindow(int32_t id, const Rect& rect, const std::string& title);
  void EndWindow();
  // With the markup of all labels.
  void Label(const Rect& rect, const std::string& text, TextAnchor anchor = TextAnchor::Top);
  // Whether it was clicked.
  bool Button(const Rect& rect, const std::string& text);
  // Where code has written the text since the last pass, the cursor goes to its end.
  void TextField(const Rect& rect, std::string& text, const std::string& name);
  // Gives the keyboard to the text field of that name.
  void Focus(const std::string& name) { focus_ = name; }

  GuiEvent Event() const { return event_; }
  Key EventKey() const { return eventKey_; }

  // The passes of a frame, and the picture of the last one.
  void Update();
  void Draw(Painter& painter);

 private:
  struct PlacedLabel {
    TextLayout text;
    Vector2 corner;
  };

  void Begin();
  void Pass(GuiEvent event, Key key);

  ImGuiContext* context_ = nullptr;       // made for the first pass
  Ref<Texture> glyphs_;                   // of everything but the labels
  std::vector<PlacedLabel> labels_;       // of the last pass
  Map<std::string, std::string> fields_;  // what stood in each text field after the last pass
  std::string focus_;                     // the text field that is to get the keyboard
  std::string active_;                    // the one that has it
  bool isFocusing_ = false;               // one gets it in the next pass
  GuiEvent event_ = GuiEvent::Draw;
  Key eventKey_ = Key::None;
  bool isDrawn_ = false;
};

}  // namespace engine
