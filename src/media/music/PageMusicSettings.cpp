/*
 * Gives a page entry its default page and registers its fields.
 */
#include "media/music/PageMusicSettings.h"

#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

// Page is only declared in the header, so its value Base can be named only here.
PageMusicSettings::PageMusicSettings() : page(Page::Base) {}

void PageMusicSettings::Describe(engine::Type& type) {
  type.Field("page", &PageMusicSettings::page);
  type.Field("music", &PageMusicSettings::music);
  type.Field("id", &PageMusicSettings::id);
}

}  // namespace Morvik
