/*
 * Turns the markup of a page into plain lines and the positions of its images, links and
 * separators. ParsePage leads the way: ReadCommands puts a mark, and room for an image, into a
 * Draft for each command in braces, Arrange measures the lines until no image crosses the edge,
 * and Finished takes the marks out. Commands, marks and ends of a Draft share one numbering, and
 * the marks ascend. All measuring goes through testLabel_, whose text changes each time.
 */
#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Text.h"
#include "engine/ui/layout/Layout.h"
#include "projects/minor/textbox/UTTextBox.h"

namespace RUDevuz {

using engine::Text;
using Morvik::ExtensionMethods;
using Morvik::UTToolBox;

namespace {

constexpr char mark = '|';
constexpr std::string_view blanks = " \t\r\n";
constexpr size_t longestFiller = 100;

}  // namespace

// Gives {cow,Cows,cows}, for instance. A link without words still gets the comma before them, so
// that ReadCommand finds it as the third part. The words must hold no comma, as that would shift
// the parts.
std::string UTTextBox::GetCommand(const std::string& image, const std::string& text, const std::string& link,
                                  bool textToUpper) {
  std::string command = "{" + image;
  if (!text.empty() || !link.empty()) {
    const std::string words = ExtensionMethods::Translate(text);
    command += "," + (textToUpper ? Text::ToUpper(words) : words);
  }
  if (!link.empty()) command += "," + link;
  return command + "}";
}

UTTextBoxPage* UTTextBox::ParsePage(UTTextBoxPage* page) {
  // Written line breaks become real ones first, because separators are put where two of those
  // meet.
  std::string text = Text::Replace(ExtensionMethods::Translate(page->Text()), "\\n", "\n");
  if (useSeparators) text = Text::Replace(text, "\n\n", "\n{-}\n");
  if (useQuotesColor) text = ColorQuotes(text);

  Draft draft = ReadCommands(text);
  // Arrange returns false after each break that it inserts, and has to measure anew. A mark behind
  // such a break is the first of its line and isn't broken again, so there is at most one break
  // for each command and the loop ends.
  while (!Arrange(draft)) {
  }
  return page->SetText(Finished(draft))
      ->SetImages(draft.images)
      ->SetLinks(draft.links)
      ->SetSeparators(draft.separators);
}

// Without its marks. They have taken room in the lines, so that these now end where they ended with them.
std::string UTTextBox::Finished(const Draft& draft) {
  std::string text;
  size_t place = 0, command = 0;
  // Copies up to the end and skips the marks on the way. A separator loses two characters, its
  // mark and its dash; behind the mark of an image the blanks stay as its room.
  const auto copyTo = [&](size_t end) {
    for (; command < draft.marks.size() && draft.marks[command] < end; command++) {
      text.append(draft.text, place, draft.marks[command] - place);
      place = draft.marks[command] + (draft.commands[command].isSeparator ? 2 : 1);
    }
    text.append(draft.text, place, end - place);
    place = end;
  };
  for (size_t lineStart : draft.lineStarts) {
    copyTo(lineStart);
    // The blank at a break gives way to the break: "one two" with a line start at 4 becomes "one",
    // a break and "two". Where the text has a break of its own, none is added.
    if (text.ends_with(' ')) text.pop_back();
    if (!text.empty() && draft.text[lineStart - 1] != '\n') text += '\n';
  }
  copyTo(draft.text.size());
  return text;
}

// Words only: between the two quotation marks there is no blank.
std::string UTTextBox::ColorQuotes(const std::string& text) const {
  std::string colored;
  for (size_t i = 0; i < text.size();) {
    const size_t first = std::min(text.find('"', i), text.size());
    colored.append(text, i, first - i);
    i = first;
    if (i == text.size()) break;
    const size_t wordEnd = std::min(text.find_first_of(blanks, first), text.size());
    const size_t last = text.rfind('"', wordEnd - 1);
    // A lone quotation mark, or two with nothing between them, is copied as it is and the search
    // goes on behind it. That is why a quote of two words stays plain.
    if (last < first + 2) {
      colored += text[i++];
      continue;
    }
    colored += UTToolBox::ColorToString(quotesColor) + text.substr(first, last + 1 - first) + "</color>";
    i = last + 1;
  }
  return colored;
}

// "Buy {cow,Cows} now" gives a mark and a pos of 4. With a further command the two differ, since
// marks count the blanks and words put into the draft, and pos only the text outside the braces.
UTTextBox::Draft UTTextBox::ReadCommands(const std::string& text) {
  Draft draft;
  int32_t plainLength = 0;
  for (size_t i = 0; i < text.size();) {
    const size_t first = text.find('{', i);
    const size_t last = text.find('}', std::min(first, text.size()));
    // Braces that don't make a pair are text.
    const size_t plainEnd = last == text.npos ? text.size() : first;
    draft.text.append(text, i, plainEnd - i);
    plainLength += static_cast<int32_t>(plainEnd - i);
    if (last == text.npos) break;

    UTTextBoxCommand command = ReadCommand(std::string_view(text).substr(first + 1, last - first - 1));
    command.index = static_cast<int32_t>(draft.commands.size());
    command.pos = plainLength;
    draft.marks.push_back(draft.text.size());
    draft.text += (command.HasImage() ? SpacesInImage(1) : std::string(1, mark)) + command.text;
    draft.ends.push_back(draft.text.size());
    draft.commands.push_back(std::move(command));
    i = last + 1;
  }
  return draft;
}

UTTextBoxCommand UTTextBox::ReadCommand(std::string_view content) const {
  const std::vector<std::string> parts = Text::Split(content, ',');
  UTTextBoxCommand command;
  if (content == "-") {
    command.isSeparator = true;
    command.text = "-";
    return command;
  }
  command.image = parts[0];
  if (parts.size() > 1) command.text = parts[1];
  // Only a command with a third part is styled as a link, with the colour inside the italics.
  // Parts after the third are ignored.
  if (parts.size() > 2) {
    command.link = parts[2];
    if (useLinksColor) command.text = UTToolBox::ColorToString(linksColor) + command.text + "</color>";
    if (useLinksItalic) command.text = "<i>" + command.text + "</i>";
  }
  return command;
}

bool UTTextBox::Arrange(Draft& draft) {
  // Each pass begins with empty lists, as a new break moves what comes after it.
  draft.images.clear();
  draft.links.clear();
  draft.separators.clear();
  testLabel_->SetText(draft.text);
  engine::Client::Current().Of<engine::Layout>().Settle();
  // A copy, taken before any measuring, because GetTextLength puts other text into the same label.
  const std::vector<engine::TextLayout::Line> lines = testLabel_->Layout().Lines();
  const auto labelWidth = static_cast<int32_t>(As<engine::Rectangle>(textLabel->transform)->Width());
  draft.lineStarts.clear();
  for (size_t n = 1; n < lines.size(); n++) draft.lineStarts.push_back(static_cast<size_t>(lines[n].first));

  size_t command = 0;
  for (size_t n = 0; n < lines.size(); n++) {
    const auto first = static_cast<size_t>(lines[n].first);
    const size_t end = n + 1 < lines.size() ? static_cast<size_t>(lines[n + 1].first) : draft.text.size();
    int32_t marksBefore = 0;
    for (; command < draft.commands.size() && draft.marks[command] < end; command++) {
      const size_t place = draft.marks[command];
      if (draft.commands[command].isSeparator) {
        draft.separators.push_back(static_cast<int32_t>(6 - lines[n].top));
        continue;
      }
      // The marks are taken out in the end, so the width of each earlier image's mark in this line
      // is subtracted: one for the second image.
      const int32_t left = GetTextLength(std::string_view(draft.text).substr(first, place - first)) -
                           GetTextLength(std::string(1, mark)) * marksBefore++;
      const int32_t middle = left + ImageSize() / 2 + GetTextLength(" ") / 2;
      // With a label of 600, an image of 40 and a blank of 10, a left of 570 gives a middle of
      // 595. The image would end at 615, so it goes to a new line. At the start of a line it
      // stays, however narrow the label is, or the passes would never end.
      if (labelWidth < middle + ImageSize() / 2 && place > first) {
        draft.text.insert(place, 1, '\n');
        // The break moves this mark and all later ones by one; earlier ones lie before it.
        for (size_t i = command; i < draft.commands.size(); i++) {
          draft.marks[i]++;
          draft.ends[i]++;
        }
        return false;
      }
      draft.images.push_back(
          {draft.commands[command].image, {static_cast<float>(middle), 2 + LetterTop(lines[n])}});
      if (draft.commands[command].HasLink()) AddLink(draft, command, lines, n, left - 1, labelWidth);
    }
  }
  // Without pictures and links, each of which has an image, the label breaks the lines itself.
  if (draft.images.empty()) draft.lineStarts.clear();
  return true;
}

// Adds one area for each line that the link covers, all with the same target. Those in later lines
// begin at x = 0 and are added before the one beside the mark.
void UTTextBox::AddLink(Draft& draft, size_t number, const std::vector<engine::TextLayout::Line>& lines,
                        size_t line, int32_t left, int32_t labelWidth) {
  const UTTextBoxCommand& command = draft.commands[number];
  const std::string_view text = draft.text;
  const auto height = static_cast<float>(TextSize() + linkOversize + 4);
  int32_t width = GetTextLength(command.text) + (command.HasImage() ? TextSize() : 0) + GetTextLength(" ");
  if (labelWidth < left + width) {
    // It runs on in the next lines.
    const size_t end = draft.ends[number];
    const auto endOf = [&](size_t n) {
      return n + 1 < lines.size() ? std::min(end, static_cast<size_t>(lines[n + 1].first)) : end;
    };
    for (size_t n = line + 1; n < lines.size() && static_cast<size_t>(lines[n].first) < end; n++) {
      const auto first = static_cast<size_t>(lines[n].first);
      // Measured without markup, since a line may hold only one tag of a pair.
      const int32_t rest = GetTextLength(text.substr(first, endOf(n) - first), true);
      draft.links.push_back(
          {command.link, {0, 0.5f + LetterTop(lines[n])}, {static_cast<float>(rest), height}});
    }
    const size_t place = draft.marks[number];
    // The width so far was that of the whole link; here only the part up to the end of this line
    // counts.
    width = GetTextLength(text.substr(place, endOf(line) - place), true);
  }
  draft.links.push_back({command.link,
                         {static_cast<float>(left), LetterTop(lines[line])},
                         {static_cast<float>(width), height}});
}

// How far below the label's upper edge the letters of a line begin, which stand in its middle.
float UTTextBox::LetterTop(const engine::TextLayout::Line& line) const {
  return (line.height - textLabel->FontSize()) / 2 - line.top;
}

// An image of 50 wants 50 / 2 * 6 / 5 = 30 beyond the mark: four blanks if each is 8 wide, and
// then two more. The blanks are counted once and kept. The limit ends the loop even if a blank has
// no width.
std::string UTTextBox::SpacesInImage(float imagePercent) {
  if (spacesInImage_.empty()) {
    spacesInImage_ = mark;
    const float wanted = static_cast<float>(GetTextLength(spacesInImage_)) +
                         static_cast<float>(ImageSize() / 2 * 6 / 5) * imagePercent;
    while (wanted > static_cast<float>(GetTextLength(spacesInImage_)) &&
           spacesInImage_.size() < longestFiller) {
      spacesInImage_ += ' ';
    }
  }
  return spacesInImage_ + "  ";
}

int32_t UTTextBox::GetTextLength(std::string_view text, bool untag) {
  // For blanks alone the search gives npos, and npos + 1 is 0, so nothing is left to measure.
  if (untag) text = text.substr(0, text.find_last_not_of(blanks) + 1);
  testLabel_->SetText(untag ? engine::TextLayout::WithoutMarkup(text) : std::string(text));
  return static_cast<int32_t>(testLabel_->PreferredWidth());
}

}  // namespace RUDevuz
