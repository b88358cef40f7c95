#pragma once

#include <string>
#include <vector>

#include "engine/drawing/Gui.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/drawing/UiDrawing.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Ref.h"

namespace engine {

// The picture of a client: Client::Current().Of<Drawing>(). It is the same with and without a window, and
// drawn only when somebody looks.
class Drawing {
 public:
  // Whether each frame is drawn.
  bool isWatched = false;

  // Draws the client as it is now, as large as its screen.
  const Texture& Draw();
  // What was drawn last; none before that.
  const Texture* Picture() const { return picture_; }
  // Writes what is seen at the end of this frame into a PNG file.
  void Capture(std::string file) { captures_.push_back(std::move(file)); }

  // The last part of a frame.
  void Update();

 private:
  Ref<Texture> picture_;
  TextDrawing texts_;
  SceneDrawing scene_{texts_};
  UiDrawing ui_{texts_, scene_};
  std::vector<std::string> captures_;
};

}  // namespace engine
