#include "engine/drawing/Drawing.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/UiDrawing.h"
#include "engine/drawing/gl/GlContext.h"
#include "engine/drawing/gl/GlDrawing.h"
#include "engine/files/FileSystem.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

bool WantsFinePictures() { return Client::Current().Of<Device>().Quality() > 0; }

// Only pictures see smoothed bodies on their way.
struct BetweenSteps {
  BetweenSteps() { Client::Current().Of<Physics>().Smooth(); }
  ~BetweenSteps() { Client::Current().Of<Physics>().EndSmoothing(); }
};

}  // namespace

struct Drawing::Parts {
  SceneDrawing scene;
  Atlas atlas;
  DrawList list;
  DrawList drawn;  // what the graphics card holds the picture of
  std::unique_ptr<GlDrawing> gl;
};

Drawing::Drawing() : parts_(std::make_unique<Parts>()) {}

Drawing::~Drawing() = default;

bool Drawing::CanDraw() {
  if (parts_->gl || hasFailed_) return !hasFailed_;
  try {
    parts_->gl = std::make_unique<GlDrawing>(GlContext::CreateHeadless());
  } catch (const std::exception& error) {
    hasFailed_ = true;
    Log::Fault(std::string("Nothing can be drawn: ") + error.what());
  }
  return !hasFailed_;
}

void Drawing::SetWindow(std::unique_ptr<GlContext> context) {
  parts_ = std::make_unique<Parts>();  // all that the old context held is gone with it
  hasWindow_ = context != nullptr;
  hasFailed_ = false;
  if (context) parts_->gl = std::make_unique<GlDrawing>(std::move(context));
}

bool Drawing::CopyToWindow() { return hasWindow_ && !hasFailed_ && parts_->gl->CopyToWindow(); }

const DrawList& Drawing::Record(bool isFine) {
  const Screen& screen = Client::Current().Of<Screen>();
  DrawList& list = parts_->list;
  list.Clear();
  list.width = std::max(screen.width, 1);
  list.height = std::max(screen.height, 1);
  list.isFine = isFine;
  parts_->atlas.Tidy();

  const BetweenSteps smoothed;
  Painter painter(list, parts_->atlas);
  parts_->scene.Draw(painter, screen.Size());
  UiDrawing::Draw(painter, parts_->scene, screen.Size());
  Client::Current().Of<Gui>().Draw(painter);
  list.atlasVersion = parts_->atlas.Version();
  return list;
}

void Drawing::Render(bool isFine) {
  if (!CanDraw() || Record(isFine) == parts_->drawn) return;
  try {
    parts_->gl->Draw(parts_->list, parts_->atlas);
  } catch (const std::exception& error) {
    hasFailed_ = true;
    return Log::Fault(std::string("Nothing can be drawn: ") + error.what());
  }
  std::swap(parts_->list, parts_->drawn);
  drawnCount_++;
}

const Texture& Drawing::Draw() {
  Render(WantsFinePictures());
  const Screen& screen = Client::Current().Of<Screen>();
  if (!picture_ || picture_->width != screen.width || picture_->height != screen.height) {
    picture_ = Texture::Create(screen.width, screen.height);
  }
  if (!hasFailed_) parts_->gl->Read(*picture_);
  return *picture_;
}

void Drawing::Update() {
  Client::Current().Of<Gui>().Update();
  for (const std::string& file : std::exchange(captures_, {})) {
    const Texture& picture = Draw();
    if (hasFailed_) break;
    if (FileResult result = FileSystem::Replace(file, picture.EncodePng()); !result)
      Log::Fault(result.Message());
  }
  // In software, shadows and smooth edges cost more than a frame lasts.
  if (hasWindow_) Render(WantsFinePictures() && !parts_->gl->IsSoftware());
}

}  // namespace engine
