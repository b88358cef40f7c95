/*
 * Shows a notice made from a template, runs its time down by the real clock and tells listeners
 * when it closes. Show fills in the copy, EachFrame counts, and Close destroys the object.
 */
#include "engine/outside/notices/Notice.h"

#include <cmath>

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Label.h"

namespace engine {

Notice* Notice::Show(const std::string& path, const std::string& title, const std::string& text,
                     float seconds) {
  auto* original = Resources::Load<Notice>(path);
  if (!original) return nullptr;
  Notice* notice = Instantiate(original);
  notice->object->KeepAcrossScenes();
  if (notice->title) notice->title->SetText(title);
  if (notice->text) notice->text->SetText(text);
  notice->left_ = seconds;
  return notice;
}

void Notice::Close() {
  if (IsDestroyed()) return;
  Scenes::Destroy(object);
  closed(left_ <= 0);
}

void Notice::EachFrame() {
  // Zero or less means there is nothing to count, so a notice shown without seconds stays until
  // Close is called.
  if (left_ <= 0) return;
  left_ -= Client::Current().clock.RealDelta();
  if (count) {
    // Rounded up, so 2.3 seconds left show as 3. With this label the end of the time only changes
    // the text.
    count->SetText(left_ > 0 ? ToText(static_cast<int32_t>(std::ceil(left_))) : "✅");
  } else if (left_ <= 0) {
    Close();
  }
}

void Notice::Describe(engine::Type& type) {
  type.Field("title", &Notice::title);
  type.Field("text", &Notice::text);
  type.Field("count", &Notice::count);
  type.Field("ground", &Notice::ground);
  type.Method("Close", &Notice::Close);
}
ENGINE_TYPE(Notice)

}  // namespace engine
