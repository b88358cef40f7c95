/*
 * Creates a window's title item under root when it is first needed, keeps it, and gives access to
 * it or to its button's object.
 */
#include "projects/merge/hud/PanelHeader.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/merge/hud/ItemHeader.h"
#include "ui/controls/UIButtonSetPage.h"

namespace Morvik {

ItemHeader* PanelHeader::Header() {
  // Without a root this returns null and stores nothing, so a later call tries again.
  if (!header_ && root)
    header_ = ExtensionMethods::Create<ItemHeader>(UIItemType::ItemHeader, root, {key, page});
  return header_;
}

engine::SceneObject* PanelHeader::GetButtonObject() {
  ItemHeader* header = Header();
  return header && header->button ? header->button->object : nullptr;
}

void PanelHeader::WhenStarted() {
  // Calling Header() here is also what creates the item in play mode.
  if (IsPlaying() && !Header()) DebugTools::Error(this, DebugSubject::PROG, "Header is null");
}

void PanelHeader::Describe(engine::Type& type) {
  type.Field("root", &PanelHeader::root);
  type.Field("key", &PanelHeader::key);
  type.Field("page", &PanelHeader::page);
}
ENGINE_TYPE(PanelHeader)

}  // namespace Morvik
