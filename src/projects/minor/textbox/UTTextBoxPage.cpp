/*
 * Builds pages and replaces their contents. Each setter overwrites the whole text or list instead
 * of adding to it and returns the page, so calls can be chained; id, title and title picture stay
 * as constructed.
 */
#include "projects/minor/textbox/UTTextBoxPage.h"

#include "core/toolkit/UTToolBox.h"

namespace RUDevuz {

using Morvik::UTToolBox;

UTTextBoxPage::UTTextBoxPage(const std::string& id, const std::string& title, const std::string& text,
                             engine::Sprite* titleImage, const std::vector<UTTextBoxImage>& images,
                             const std::vector<UTTextBoxLink>& links)
    : id_(id), title_(title), text_(text), titleImage_(titleImage), images_(images), links_(links) {}

// Looks the sprite up once and passes it to the constructor above; the page doesn't keep the name.
UTTextBoxPage::UTTextBoxPage(const std::string& id, const std::string& title, const std::string& text,
                             const std::string& titleImage, const std::vector<UTTextBoxImage>& images,
                             const std::vector<UTTextBoxLink>& links)
    : UTTextBoxPage(id, title, text,
                    titleImage.empty() ? UTToolBox::GetEmptySprite() : UTToolBox::LoadSprite(titleImage),
                    images, links) {}

UTTextBoxPage* UTTextBoxPage::SetText(const std::string& text) {
  text_ = text;
  return this;
}

UTTextBoxPage* UTTextBoxPage::SetImages(const std::vector<UTTextBoxImage>& images) {
  images_ = images;
  return this;
}

UTTextBoxPage* UTTextBoxPage::SetLinks(const std::vector<UTTextBoxLink>& links) {
  links_ = links;
  return this;
}

// Neither constructor takes separators, so a page has none until this is called.
UTTextBoxPage* UTTextBoxPage::SetSeparators(const std::vector<int32_t>& separators) {
  separators_ = separators;
  return this;
}

}  // namespace RUDevuz
