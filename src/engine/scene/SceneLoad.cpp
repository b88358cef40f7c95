/*
 * Makes the objects of a scene file, all at once or in portions over repeated calls of Read. The
 * first call opens the content and reads the settings, later ones go on from read_, and the call
 * that makes the last object connects the roots and returns true. Finish then drops reader and
 * content and sets the progress to 1.
 */
#include "engine/scene/SceneLoad.h"

#include <algorithm>

#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Frames over which the making of a scene's objects is spread.
constexpr size_t portions = 10;

}  // namespace

void SceneSettings::Describe(engine::Type& type) { type.Field("stepLength", &SceneSettings::stepLength); }

// An empty file name is done with a progress of 0, which HasFailed takes for a failure.
SceneLoad::SceneLoad(std::string name, std::string file, bool isAsync)
    : name_(std::move(name)), file_(std::move(file)), isAsync_(isAsync), isDone_(file_.empty()) {}

SceneLoad::~SceneLoad() {
  for (SceneObject* root : roots_) SceneObject::FreeTemplate(root);
}

void SceneLoad::Finish() {
  reader_.reset();
  content_.reset();
  progress_ = 1;
  isDone_ = true;
}

bool SceneLoad::Read() {
  if (!reader_) {
    content_ = std::make_shared<ContentFile>(Client::Current().Of<Resources>(), file_);
    reader_ = std::make_unique<ContentReader>(content_);
  }
  const JsonNode* root = content_->tree.Root();
  const JsonNode* objects = root ? root->Find("objects") : nullptr;
  if (!objects) {
    if (root) content_->Report(*root, "A scene has its \"objects\"");
    isDone_ = true;
    return false;
  }
  if (read_ == 0) {
    for (const JsonNode& member : *root) {
      if (member.Key() == "settings") {
        reader_->ReadFields(&settings_, detail::RecordTable<SceneSettings>(), member);
        // Negated as a whole so that NaN fails the test too.
        if (!(settings_.stepLength >= 0.001f && settings_.stepLength <= 1)) {
          content_->Report(member, "A step lasts from 0.001 to 1 second");
          settings_.stepLength = SceneSettings().stepLength;
        }
      } else if (&member != objects) {
        content_->ReportKey(member, "A scene has only \"settings\" and \"objects\"");
      }
    }
  }
  const size_t count = objects->Count();
  // With 25 objects a portion is 25 / 10 + 1 = 3, so nine calls make them all; without the 1,
  // fewer than 10 objects would never get done.
  const size_t end = isAsync_ ? std::min(count, read_ + count / portions + 1) : count;
  size_t place = 0;
  for (const JsonNode& member : *objects) {
    if (place >= read_ && place < end) reader_->MakeAll(member, roots_);
    place++;
  }
  read_ = end;
  progress_ = count ? 0.9f * static_cast<float>(read_) / static_cast<float>(count) : 0.9f;
  if (read_ < count) return false;
  // Only now do the roots of all portions exist.
  reader_->Connect(roots_);
  return true;
}

}  // namespace engine
