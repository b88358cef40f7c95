#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Gui.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Ref.h"

namespace engine {

class GlContext;
struct DrawList;

// The picture of a client: Client::Current().Of<Drawing>(). It is drawn only when somebody looks, in a window
// or at its pixels.
class Drawing {
 public:
  Drawing();
  ~Drawing();

  // Whether there is a way to draw. Without a window one is looked for when this is first asked; if there is
  // none, the log says so once.
  bool CanDraw();
  // Draws the client as it is now, as large as its screen, and reads the pixels; all clear where it can't
  // draw.
  const Texture& Draw();
  // Writes what is seen at the end of this frame into a PNG file.
  void Capture(std::string file) { captures_.push_back(std::move(file)); }

  // What a picture would show now; the graphics card isn't asked. Good until the next one.
  const DrawList& Record(bool isFine);
  // How many pictures the graphics card has drawn. What looks like the last one isn't drawn again.
  int64_t DrawnCount() const { return drawnCount_; }

  // From now on each frame is drawn in the context of a window; with none, no longer.
  void SetWindow(std::unique_ptr<GlContext> context);
  // Copies the last picture into the window. False if there is none yet.
  bool CopyToWindow();

  // The last part of a frame.
  void Update();

 private:
  struct Parts;

  void Render(bool isFine);

  std::unique_ptr<Parts> parts_;
  Ref<Texture> picture_;
  std::vector<std::string> captures_;
  int64_t drawnCount_ = 0;
  bool hasWindow_ = false;
  bool hasFailed_ = false;  // to find a way to draw
};

}  // namespace engine
