#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Map.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/textbox/ItemQuenmar.h"
#include "projects/minor/textbox/UTTextBoxPage.h"

namespace engine {
class Button;
}

namespace Morvik {
class UTParams;
}

namespace RUDevuz {

class UTView;
enum class ViewEvent : int32_t;

// A command of a page's markup.
struct UTTextBoxCommand {
  int32_t index = 0;  // its number in the page
  std::string image;  // the name of a picture, or empty
  std::string link;   // the id of a page, or empty
  std::string text;   // shown behind the picture, with its style
  int32_t pos = 0;    // the byte at which it stood, all commands before it taken out

  bool isSeparator = false;

  bool HasImage() const { return !image.empty(); }
  bool HasLink() const { return !link.empty(); }
  const std::string& Link() const { return HasLink() ? link : text; }
};

// Shows pages of text with pictures between the words, links to other pages, and lines in place of blank
// ones. Its view has the widgets "Title", "Text", "Image" and "Background".
//
//   Cows give {milk,Milk}. They sleep in the {barn,barn,page_barn}.
//
//   {name}             a picture of UI/Icons/Elements
//   {name,text}        the same and a text
//   {name,text,page}   the same, as a link; without a name it has no picture
//   {-}                a line across the page; a blank line makes one too
//
// Pages come from the service IPedia by their id, or from NewPage.
class UTTextBox : public Morvik::UI::QUENMAR::ItemQuenmar {
 public:
  Ref<engine::Rectangle> main;
  Ref<UTView> linkPrefab, separatorPrefab;
  Ref<engine::TextGraphic> textLabel, titleLabel;
  Ref<engine::Button> btnBack;            // greyed out while there is no page to go back to
  engine::Vector2 baseOffset = {20, 10};  // between its edges and what is in it
  bool useNumbersColor = false, useLinksColor = false, useImagesColor = false, useQuotesColor = false;
  engine::Color numbersColor = engine::Color::White(), linksColor = numbersColor, imagesColor = numbersColor,
                quotesColor = numbersColor;
  bool useLinksItalic = false;
  int32_t linkOversize = 0;  // by which the areas of links are higher than a line
  float delayBeforeChangingTitle = 0, delayBeforeChangingText = 0;
  bool useSeparators = false;

  Morvik::UIItemType ItemType() override;
  void Init() override;

  // Places, sizes and colours; see GetParams. A page that comes with it is laid out before the text size
  // applies.
  void Setup(Morvik::UTParams* param);
  static Morvik::UTParams* GetParams(const engine::Vector2& pivot, const engine::Vector2& anchorX,
                                     const engine::Vector2& anchorY, const engine::Vector2& offsetX,
                                     const engine::Vector2& offsetY);
  void NewPage(UTTextBoxPage* page);
  void Clear();

  // The markup of a command, its text translated.
  static std::string GetCommand(const std::string& image, const std::string& text, const std::string& link,
                                bool textToUpper);

  UTTextBoxPage* CurrentPage() const { return currentPage_; }
  // The ids of the pages that were opened, the newest last.
  const std::vector<std::string>& Stack() const { return stack_; }

  static void Describe(engine::Type& type);

 protected:
  // Forgets the way back.
  void SetPage(const std::string& pageID);
  void Back();

  virtual void OnPageChanged(const std::string& /*pageID*/) {}
  virtual void AfterPageChanged(const std::string& /*pageID*/, int32_t /*textHeight*/) {}
  virtual void OnTextChanged(int32_t /*textHeight*/) {}
  virtual void OnTitleChanged() {}

 private:
  // A page that is being laid out. In its text each command has a mark, which takes room but isn't shown.
  struct Draft {
    std::string text;
    std::vector<UTTextBoxCommand> commands;
    std::vector<size_t> marks, ends;  // the first byte of each command's mark, and the one behind its text
    std::vector<size_t> lineStarts;   // of all lines but the first
    std::vector<UTTextBoxImage> images;
    std::vector<UTTextBoxLink> links;
    std::vector<int32_t> separators;
  };

  void Open(const std::string& pageID);
  void Show(UTTextBoxPage* page, bool push);
  void ShowTitle();
  void ShowText();
  std::string BodyText();
  int32_t TextHeight();
  void ClearContent();
  void DrawImages();
  void DrawLinks();
  void DrawSeparators();
  UTView* AddView(UTView* original, engine::Rectangle* parent, const std::string& name, int32_t index);
  void OnLinkEvent(UTView* view, ViewEvent event);
  void PlaceRectangle(const Morvik::UTParams* param);
  void PlaceLabels(const Morvik::UTParams* param, bool autoSize, bool noTitle);

  // Layout
  UTTextBoxPage* ParsePage(UTTextBoxPage* page);
  std::string ColorQuotes(const std::string& text) const;
  Draft ReadCommands(const std::string& text);
  UTTextBoxCommand ReadCommand(std::string_view content) const;
  // False when it has moved a picture to a new line, so that the places are to be worked out again.
  bool Arrange(Draft& draft);
  void AddLink(Draft& draft, size_t command, const std::vector<engine::TextLayout::Line>& lines, size_t line,
               int32_t left, int32_t labelWidth);
  static std::string Finished(const Draft& draft);
  float LetterTop(const engine::TextLayout::Line& line) const;
  // Room for a picture, which begins with the mark.
  std::string SpacesInImage(float imagePercent);
  int32_t GetTextLength(std::string_view text, bool untag = false);
  int32_t TextSize() const { return static_cast<int32_t>(textLabel->FontSize()); }
  int32_t ImageSize() const { return TextSize() - 4; }

  Ref<engine::TextGraphic> testLabel_;  // unseen: measures
  Ref<engine::Rectangle> imagesParent_, linksParent_, separatorsParent_;
  std::vector<Ref<UTView>> linksConts_;  // links and separators
  std::string spacesInImage_;
  Ref<UTTextBoxPage> currentPage_;
  std::vector<std::string> stack_;
  engine::Map<std::string, Ref<UTTextBoxPage>> pages_;
};

}  // namespace RUDevuz
