/*
 * Records what a client shows as a DrawList, compares it with the list of the last picture, and
 * has only the differing areas drawn again. Record fills one of two lists in Parts; Render draws
 * it and swaps the two, so the drawn one is the measure for the next frame. Update ends a frame:
 * the tools' passes run first, then captures are written, then the window gets its picture. In a
 * window drawn in software, the time that whole pictures take steers the detail of later ones.
 * After a failure nothing is drawn until SetWindow is called.
 */
#include "engine/drawing/Drawing.h"

#include <chrono>

#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/ChangedAreas.h"
#include "engine/drawing/DetailGovernor.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/PortraitDrawing.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/UiDrawing.h"
#include "engine/drawing/gl/GlContext.h"
#include "engine/drawing/gl/GlDrawing.h"
#include "engine/files/FileSystem.h"
#include "engine/graphics/renderers/RoundShadow.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Only pictures see smoothed bodies on their way.
struct BetweenSteps {
  BetweenSteps() { Client::Current().Of<Physics>().Smooth(); }
  ~BetweenSteps() { Client::Current().Of<Physics>().EndSmoothing(); }
};

// The sizes are added up. On a screen of 1920 by 1080 the limit is 12441.6 pixels, so a single
// area of 111 by 111 is small and one of 112 by 112 isn't.
bool AreSmall(const std::vector<Rect>& areas, const Rect& screen) {
  constexpr float part = 0.006f;  // of the screen
  float size = 0;
  for (const Rect& area : areas) size += area.width * area.height;
  return size < part * screen.width * screen.height;
}

// Where the world is seen from, if it is.
std::optional<Vector3> EyeOf(const DrawList& list) {
  const auto view = std::ranges::find_if(list.views, [](const DrawList::View& v) { return v.eye.w == 1; });
  if (list.instances.empty() || view == list.views.end()) return std::nullopt;
  return Vector3(view->eye.x, view->eye.y, view->eye.z);
}

// Whether one picture shows another place than the one before: no camera moves that fast.
bool IsCut(const DrawList& before, const DrawList& now) {
  constexpr float jump = 20;  // metres
  const std::optional<Vector3> from = EyeOf(before), to = EyeOf(now);
  // A picture without an eye is never a cut, but the first one with an eye after it is. A move of
  // exactly 20 metres still counts as the same place.
  return to && (!from || (*to - *from).Length() > jump);
}

}  // namespace

struct Drawing::Parts {
  SceneDrawing scene;
  Atlas atlas;
  // What Record fills. Once a picture has been drawn, this holds the one before it, until the next
  // Record clears it.
  DrawList list;
  DrawList drawn;  // what the graphics card holds the picture of
  std::unique_ptr<GlDrawing> gl;
  bool isWhole = false;  // none of the last picture was left from the one before
  DetailGovernor governor;
};

Drawing::Drawing() : parts_(std::make_unique<Parts>()) {}

Drawing::~Drawing() = default;

bool Drawing::CanDraw() {
  // Without a window there is one attempt: later calls find either gl or hasFailed_ set. A picture
  // that fails sets hasFailed_ too, so the answer can become false while gl is still there.
  if (parts_->gl || hasFailed_) return !hasFailed_;
  try {
    parts_->gl = std::make_unique<GlDrawing>(GlContext::CreateHeadless());
  } catch (const std::exception& error) {
    Fail(error);
  }
  return !hasFailed_;
}

void Drawing::Fail(const std::exception& error) {
  hasFailed_ = true;
  Log::Fault(std::string("Nothing can be drawn: ") + error.what());
}

Detail Drawing::WantedDetail() const {
  return fixedDetail.value_or(Client::Current().Of<Device>().Quality() > 0 ? Detail::Best : Detail::Plain);
}

void Drawing::SetWindow(std::unique_ptr<GlContext> context) {
  parts_ = std::make_unique<Parts>();  // all that the old context held is gone with it
  hasWindow_ = context != nullptr;
  // Drawing gets another chance. Without a context gl stays empty, and the next CanDraw looks for
  // a way to draw without a window.
  hasFailed_ = false;
  changes_.clear();
  if (context) parts_->gl = std::make_unique<GlDrawing>(std::move(context));
}

bool Drawing::CopyToWindow() {
  changes_.clear();
  return hasWindow_ && !hasFailed_ && parts_->gl->CopyToWindow();
}

bool Drawing::IsSoftware() const { return parts_->gl && parts_->gl->IsSoftware(); }

double Drawing::Pause() const {
  constexpr double pause = 0.05;
  return hasWindow_ && IsSoftware() && Client::Current().Of<Input>().IsLeftAlone() ? pause : 0;
}

std::vector<Rect> Drawing::CopyChanges(const Image& image, bool isWhole) {
  const DrawList& picture = parts_->drawn;
  // This comes before changes_ is taken, so the changes wait for an image of the right size.
  if (hasFailed_ || picture.width != image.width || picture.height != image.height) return {};
  std::vector<Rect> areas = std::exchange(changes_, {});
  // The whole covers whatever was still waiting, so those areas can be dropped.
  if (isWhole) areas = {picture.views[0].screen};
  for (const Rect& area : areas) {
    const auto left = static_cast<size_t>(area.x), top = static_cast<size_t>(area.y);
    // The first byte of the area within the image: with a pitch of 4096, an area at x 10 and y 3
    // begins at 3 * 4096 + 4 * 10 = 12328.
    parts_->gl->Read(area, image.pixels + top * image.pitch + 4 * left, image.pitch);
  }
  return areas;
}

const DrawList& Drawing::Record(Detail detail) {
  const Screen& screen = Client::Current().Of<Screen>();
  DrawList& list = parts_->list;
  list.Clear();
  list.width = std::max(screen.width, 1);
  list.height = std::max(screen.height, 1);
  list.detail = detail;
  parts_->atlas.Tidy();

  RoundShadow::MeasureAll();
  // Smoothing lasts until the function returns, so the scene and the interface are both recorded
  // within it. The round shadows are measured before it begins.
  const BetweenSteps smoothed;
  Painter painter(list, parts_->atlas);
  parts_->scene.Draw(painter, screen.Size());
  UiDrawing::Draw(painter, parts_->scene, screen.Size());
  Client::Current().Of<Gui>().Draw(painter);
  // Read after the last use of the painter, so that it covers whatever the drawing did to the
  // atlas.
  list.atlasVersion = parts_->atlas.Version();
  return list;
}

void Drawing::Render(Detail detail, bool isWhole, bool isCalm) {
  if (!CanDraw()) return;
  Record(detail);
  parts_->list.Settle(parts_->drawn, isCalm ? 1 : 0.05f);
  // A still picture is drawn again until its detail has been judged, or that would change when something
  // moves.
  if (parts_->list == parts_->drawn && !(isWhole && parts_->governor.IsFresh())) return;
  try {
    const std::vector screen = {parts_->list.views[0].screen};
    const std::vector<Rect> areas = isWhole ? screen : ChangedAreas::Between(parts_->drawn, parts_->list);
    // Far flames and the like may move in every second picture. If it isn't drawn, the last list stays, to
    // which the shadow maps belong.
    constexpr double pause = 0.09;
    const double now = Client::Current().clock.RealNowExact();
    // With calm pictures 0.05 seconds apart, one drawn at 0 lets small changes wait at 0.05 and
    // shows them at 0.10. Since drawnAt_ moves on only when something is drawn, they can't be put
    // off again and again.
    if (areas.empty() || (isCalm && now < drawnAt_ + pause && AreSmall(areas, screen[0]))) return;
    drawnAt_ = now;
    parts_->isWhole = areas == screen;
    // For a partial picture the list lends out its steps: Draw gets those that StepsIn picks for
    // the areas, and then the full set is put back, because the next frame is compared with the
    // complete list.
    std::vector<DrawList::Step>& steps = parts_->list.steps;
    std::vector<DrawList::Step> all;
    if (!parts_->isWhole)
      all = std::exchange(steps, ChangedAreas::StepsIn(parts_->drawn, parts_->list, areas));
    parts_->gl->Draw(parts_->list, parts_->atlas, areas);
    if (!parts_->isWhole) steps = std::move(all);
    if (hasWindow_) changes_.insert(changes_.end(), areas.begin(), areas.end());
  } catch (const std::exception& error) {
    return Fail(error);
  }
  // From here on the list is that of the picture before, and RenderWindow relies on that.
  std::swap(parts_->list, parts_->drawn);
  drawnCount_++;
}

const Texture& Drawing::Draw() {
  Render(WantedDetail());
  const Screen& screen = Client::Current().Of<Screen>();
  // The texture is kept while the size stays the same, so the next call overwrites the pixels that
  // this one returned.
  if (!picture_ || picture_->width != screen.width || picture_->height != screen.height) {
    picture_ = Texture::Create(screen.width, screen.height);
  }
  if (!hasFailed_) parts_->gl->Read(*picture_);
  return *picture_;
}

void Drawing::Update() {
  Client::Current().Of<Gui>().Update();
  // The names are taken out first, so each is tried once; if drawing fails, the rest are dropped.
  for (const std::string& file : std::exchange(captures_, {})) {
    const Texture& picture = Draw();
    if (hasFailed_) break;
    if (FileResult result = FileSystem::Replace(file, picture.EncodePng()); !result)
      Log::Fault(result.Message());
  }
  if (hasWindow_) RenderWindow();
}

void Drawing::RenderWindow() {
  if (!IsSoftware()) return Render(WantedDetail());
  // Only a whole picture tells how fast the machine is.
  constexpr int32_t framesPerTrial = 15;
  Client& client = Client::Current();
  const double pause = Pause(), now = client.clock.RealNowExact();
  const bool rests = pause > 0;
  // At 60 frames a second the third frame after a picture is due at 0.050 seconds. Should it come
  // at 0.049, it still passes the limit of 0.040; without the slack the window would wait for the
  // fourth.
  if (now < shownAt_ + pause - 0.01) return;  // no frame comes quite on time
  shownAt_ = now;
  if (fixedDetail) return Render(WantedDetail(), false, rests);
  DetailGovernor& governor = parts_->governor;
  if (rests) governor.Improve();
  const Detail detail = std::min(WantedDetail(), governor.Current());
  const bool isTrial =
      client.clock.Frame() % framesPerTrial == 0 || (governor.IsFresh() && !parts_->drawn.instances.empty());
  // Render doesn't tell whether it drew anything, but the count does.
  const int64_t count = drawnCount_;
  const auto start = std::chrono::steady_clock::now();
  Render(detail, !rests && isTrial, rests);
  // Without meshes the details hardly differ, and a picture says nothing about them.
  if (drawnCount_ == count || !parts_->isWhole || parts_->drawn.instances.empty()) return;
  parts_->gl->Finish();
  const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
  // When the wanted detail is below the governor's, a quick picture proves nothing about the
  // higher one and isn't reported. A slow one is, as even less detail took too long.
  if (detail == governor.Current() || time.count() > DetailGovernor::budget)
    governor.Report(time.count(), now);
  if (IsCut(parts_->list, parts_->drawn)) governor.Cut();  // the list is that of the picture before
}

Texture* Drawing::DrawPortrait(const Portrait& portrait, int32_t side) {
  Texture* picture = Texture::Create(side, side);
  if (!CanDraw()) return picture;
  // A list of its own leaves the two in Parts alone, so the next picture is still compared with
  // the right one. The atlas is shared.
  DrawList list;
  list.width = list.height = side;
  list.detail = Detail::Best;
  Painter painter(list, parts_->atlas);
  PortraitDrawing::Draw(painter, portrait);
  try {
    parts_->gl->DrawCutOut(list, parts_->atlas, *picture);
  } catch (const std::exception& error) {
    Fail(error);
  }
  return picture;
}

}  // namespace engine
