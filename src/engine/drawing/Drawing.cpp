#include "engine/drawing/Drawing.h"

#include "engine/device/Screen.h"
#include "engine/files/FileSystem.h"
#include "engine/scene/Client.h"

namespace engine {

void Drawing::Update() {
  Client::Current().Of<Gui>().Update();
  if (!isWatched && captures_.empty()) return;
  Draw();
  for (const std::string& file : std::exchange(captures_, {})) {
    FileResult result = FileSystem::Replace(file, picture_->EncodePng());
    if (!result) Log::Error(result.Message());
  }
}

const Texture& Drawing::Draw() {
  const Screen& screen = Client::Current().Of<Screen>();
  if (!picture_ || picture_->width != screen.width || picture_->height != screen.height) {
    picture_ = Texture::Create(screen.width, screen.height);
  }
  Painter painter(*picture_);
  painter.Clear(Color::Black());
  scene_.Draw(painter, screen.Size());
  ui_.Draw(painter, screen.Size());
  Client::Current().Of<Gui>().Draw(painter, texts_);
  return *picture_;
}

}  // namespace engine
