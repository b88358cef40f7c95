#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace RUDevuz {

// Places in a page are counted from the upper left corner of its text, y downward.

// A picture between the words.
struct UTTextBoxImage {
  std::string tag;           // its name in UI/Icons/Elements
  engine::Vector2 position;  // x of its centre, y of its upper end

  bool operator==(const UTTextBoxImage&) const = default;
};

// An area that opens another page when it is pressed.
struct UTTextBoxLink {
  std::string tag;           // the id of that page
  engine::Vector2 position;  // its upper left corner
  engine::Vector2 size;

  bool operator==(const UTTextBoxLink&) const = default;
};

// A page of a text box: first as it was written, and from the first showing on as it is laid out.
class UTTextBoxPage : public engine::Object {
 public:
  UTTextBoxPage(const std::string& id, const std::string& title, const std::string& text,
                engine::Sprite* titleImage, const std::vector<UTTextBoxImage>& images = {},
                const std::vector<UTTextBoxLink>& links = {});
  // The picture is one of UI/Icons/Elements; without a name it is the empty one.
  UTTextBoxPage(const std::string& id, const std::string& title, const std::string& text,
                const std::string& titleImage, const std::vector<UTTextBoxImage>& images = {},
                const std::vector<UTTextBoxLink>& links = {});

  const std::string& ID() const { return id_; }
  const std::string& Title() const { return title_; }
  // The key of its markup, or the markup itself; later the rich text that is shown.
  const std::string& Text() const { return text_; }
  engine::Sprite* TitleImage() const { return titleImage_; }
  const std::vector<UTTextBoxImage>& Images() const { return images_; }
  const std::vector<UTTextBoxLink>& Links() const { return links_; }
  const std::vector<int32_t>& Separators() const { return separators_; }

  UTTextBoxPage* SetText(const std::string& text);
  UTTextBoxPage* SetImages(const std::vector<UTTextBoxImage>& images);
  UTTextBoxPage* SetLinks(const std::vector<UTTextBoxLink>& links);
  UTTextBoxPage* SetSeparators(const std::vector<int32_t>& separators);

 private:
  std::string id_, title_, text_;
  Ref<engine::Sprite> titleImage_;
  std::vector<UTTextBoxImage> images_;
  std::vector<UTTextBoxLink> links_;
  std::vector<int32_t> separators_;
};

}  // namespace RUDevuz
