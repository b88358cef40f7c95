/*
 * Builds text box pages from translated texts, a new page for each call that succeeds.
 */
#include "projects/minor/textbox/UTPedia.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "projects/minor/textbox/UTTextBoxPage.h"

namespace Morvik {

StaticType UTPedia::StaticType() { return StaticType::Pedia; }
ENGINE_TYPE(UTPedia)

bool TextPedia::GetPediaItem(const std::string& id, RUDevuz::UTTextBoxPage*& page) {
  const std::string key = "pedia_" + id;
  page = nullptr;
  // A key that comes back unchanged counts as an unknown id, and page is null by then.
  if (ExtensionMethods::Translate(key) == key) return false;
  page = engine::New<RUDevuz::UTTextBoxPage>(id, ExtensionMethods::Translate(key + "_title"), key, id);
  return true;
}
ENGINE_TYPE(TextPedia)

}  // namespace Morvik
