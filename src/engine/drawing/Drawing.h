#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/Detail.h"
#include "engine/drawing/Gui.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Rect.h"
#include "engine/objects/Ref.h"

namespace engine {

class GlContext;
class Portrait;
struct DrawList;

// The picture of a client: Client::Current().Of<Drawing>(). It is drawn only when somebody looks, in a window
// or at its pixels.
class Drawing {
 public:
  Drawing();
  ~Drawing();

  // The detail of all pictures. Without one it goes by the device's quality level, and in a window that is
  // drawn in software by how fast the machine turns out to be.
  std::optional<Detail> fixedDetail;

  // Whether there is a way to draw. Without a window one is looked for when this is first asked; if there is
  // none, the log says so once.
  bool CanDraw();
  // Draws the client as it is now, as large as its screen, and reads the pixels; all clear where it can't
  // draw.
  const Texture& Draw();
  // Writes what is seen at the end of this frame into a PNG file.
  void Capture(std::string file) { captures_.push_back(std::move(file)); }

  // A new square picture with a clear background; all clear where it can't draw.
  Texture* DrawPortrait(const Portrait& portrait, int32_t side);

  // What a picture would show now; the graphics card isn't asked. Good until the next one.
  const DrawList& Record(Detail detail);
  // How many pictures the graphics card has drawn. What looks like the last one isn't drawn again.
  int64_t DrawnCount() const { return drawnCount_; }

  // From now on each frame is drawn in the context of a window; with none, no longer.
  void SetWindow(std::unique_ptr<GlContext> context);
  bool HasWindow() const { return hasWindow_; }
  // Copies the last picture into the window. False if there is none yet.
  bool CopyToWindow();
  // Whether the processor does the work of a graphics card.
  bool IsSoftware() const;
  // Seconds between two pictures of the window; 0 while each frame gets one. An untouched window that is
  // drawn in software shows fewer, and nobody misses the frames in between.
  double Pause() const;
  // Rows of pixels, each with the bytes blue, green, red and alpha.
  struct Image {
    int32_t width, height;
    uint8_t* pixels;
    size_t pitch;  // the bytes from a row to the next
  };
  // Copies what has changed in the window's picture since the last call, or all of it, and tells where that
  // is, in whole pixels. Nothing while the picture has another size than the image.
  std::vector<Rect> CopyChanges(const Image& image, bool isWhole);

  // The last part of a frame.
  void Update();

 private:
  struct Parts;

  Detail WantedDetail() const;
  // Only what has changed, unless the whole is asked for. In a calm picture, what nobody would miss rests.
  void Render(Detail detail, bool isWhole = false, bool isCalm = false);
  void RenderWindow();
  void Fail(const std::exception& error);

  std::unique_ptr<Parts> parts_;
  Ref<Texture> picture_;
  std::vector<std::string> captures_;
  std::vector<Rect> changes_;  // that haven't been copied
  int64_t drawnCount_ = 0;
  double shownAt_ = 0;  // when the window's last picture was due, in real seconds
  double drawnAt_ = 0;  // when something in it had changed
  bool hasWindow_ = false;
  bool hasFailed_ = false;  // to find a way to draw
};

}  // namespace engine
