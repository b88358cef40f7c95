/*
 * Puts pages on the screen and keeps the way between them. Open finds a page by its id and NewPage
 * takes one from outside; a new page goes through ParsePage first, while one in pages_ is shown
 * again as it is. Show then makes it the current page, measures its text on a hidden copy of the
 * label and draws pictures, links and separators on layers under the text's transform. A pressed
 * link leads into Open again, and Back goes down stack_. Init has to run before Setup or any
 * showing, since it makes the hidden label and the layers.
 */
#include "projects/minor/textbox/UTTextBox.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/toolkit/UTParams.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/textbox/IPedia.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace RUDevuz {

using engine::Rectangle;
using engine::Vector2;
using Morvik::ExtensionsBase;
using Morvik::Message;
using Morvik::StaticType;
using Morvik::UTParams;
using Morvik::UTToolBox;

namespace {

Rectangle* RectangleOf(engine::TextGraphic* label) { return As<Rectangle>(label->transform); }

void SettleLayout() { engine::Client::Current().Of<engine::Layout>().Settle(); }

Rectangle* AddLayer(const std::string& name, engine::Transform* parent) {
  // The layer is a point without size in the upper left corner of its parent. Places in it are
  // therefore offsets from that corner with y upward, which is why the drawing methods negate the
  // y of a page.
  auto* layer = As<Rectangle>(engine::SceneObject::Create<Rectangle>(name, parent)->transform);
  layer->SetAnchors({0, 1}, {0, 1});
  layer->SetSizeDelta({0, 0});
  layer->SetAnchoredPosition({0, 0});
  return layer;
}

}  // namespace

Morvik::UIItemType UTTextBox::ItemType() { return Morvik::UIItemType::ItemTextBox; }

void UTTextBox::Init() {
  ItemQuenmar::Init();
  // The hidden label marks that the rest was done, so a second call adds no second set of layers.
  if (testLabel_) return;
  engine::SceneObject* text = textLabel->object;
  // The group has to be there before the label is copied: the copy then has one of its own, whose
  // alpha can be 0 while the visible text keeps its own.
  if (!text->Get<engine::Group>()) text->Add<engine::Group>();

  // Copied before the layers are added below, so that the copy doesn't carry them. It shares the
  // parent of the visible label.
  testLabel_ = engine::Instantiate(textLabel.Get(), text->transform->Parent());
  testLabel_->object->name = "Test";
  testLabel_->color = engine::Color(1, 0, 0, 0);
  testLabel_->object->Get<engine::Group>()->alpha = 0;

  imagesParent_ = AddLayer("Images", text->transform);
  linksParent_ = AddLayer("Links", text->transform);
  separatorsParent_ = AddLayer("Separators", text->transform);
  // Stretches this layer over the width of the text, unlike the other two, which stay points.
  separatorsParent_->SetAnchorMax({1, 1});
}

// Set-up

UTParams* UTTextBox::GetParams(const Vector2& pivot, const Vector2& anchorX, const Vector2& anchorY,
                               const Vector2& offsetX, const Vector2& offsetY) {
  // Each anchor vector holds the lower anchor in x and the upper one in y, for its own axis.
  // PlaceRectangle reads all five entries under these names without asking whether they are there.
  return UTParams::New()
      ->AddByID("Pivot", pivot)
      ->AddByID("AnchorX", anchorX)
      ->AddByID("AnchorY", anchorY)
      ->AddByID("OffsetX", offsetX)
      ->AddByID("OffsetY", offsetY);
}

void UTTextBox::Setup(UTParams* param) {
  // Without an entry there is a title and the height follows the text: NoTitle counts as false,
  // AutoSize as true.
  const bool noTitle = param->ContainsByID("NoTitle") && param->GetByID<bool>("NoTitle");
  const bool autoSize = !param->ContainsByID("AutoSize") || param->GetByID<bool>("AutoSize");
  if (param->ContainsByID("BaseOffset")) baseOffset = param->GetByID<Vector2>("BaseOffset");
  if (param->ContainsByID("NoImage") && param->GetByID<bool>("NoImage"))
    View()->SetWidget("Image", Vector2());
  // A fitter left on would go on sizing the label by its text, against the fixed height that
  // PlaceLabels gives it.
  if (auto* fitter = textLabel->object->Get<engine::SizeFitter>(); fitter && !autoSize) {
    fitter->SetFit(false, false);
  }
  if (noTitle) View()->SetWidget("Title", WidgetAnimation::None, 0.5f, 0);
  auto* page = param->Get<UTTextBoxPage>();
  if (page) NewPage(page);

  // Comes before PlaceLabels, which derives the height of the text from the height set here.
  PlaceRectangle(param);
  const int32_t screenWidth = engine::Client::Current().Of<engine::Screen>().width;
  main->SetAnchoredPosition({-static_cast<float>(screenWidth), 0});
  if (param->ContainsByID("TextSize")) {
    textLabel->SetFontSize(static_cast<float>(param->GetByID<int32_t>("TextSize")));
    // The hidden label needs the font size of the visible one, or the height measured on it would
    // belong to another text size.
    testLabel_->SetFontSize(textLabel->FontSize());
  }
  PlaceLabels(param, autoSize, noTitle);

  Rectangle* own = View()->Rect();
  if (autoSize && page) {
    // Grows or shrinks the box by the difference between the height needed and the one it has.
    // With a baseOffset.y of 10, a title of 30, a text of 200 and a box of 100 that is 20 + 40 +
    // 200 - 100 = 160, so the box becomes 260 high. Adding to the size delta works with stretched
    // anchors too, where the delta isn't the height itself.
    Rectangle* measured = RectangleOf(testLabel_);
    main->SetSize({own->Width(), measured->Height()});
    SettleLayout();
    const float titleHeight = noTitle ? 0 : RectangleOf(titleLabel)->Height() + baseOffset.y;
    own->SetSizeDelta(own->SizeDelta() +
                      Vector2{0, 2 * baseOffset.y + titleHeight + measured->Height() - own->Height()});
  }
  main->SetSize(own->Size());

  const std::pair<const char*, const char*> colors[] = {
      {"ColorBgr", "Background"}, {"ColorText", "Text"}, {"ColorTitle", "Title"}};
  for (const auto& [entry, widget] : colors) {
    if (param->ContainsByID(entry)) View()->SetWidget(widget, param->GetByID<engine::Color>(entry), true);
  }
}

void UTTextBox::PlaceRectangle(const UTParams* param) {
  const auto anchorX = param->GetByID<Vector2>("AnchorX"), anchorY = param->GetByID<Vector2>("AnchorY");
  const auto offsetX = param->GetByID<Vector2>("OffsetX"), offsetY = param->GetByID<Vector2>("OffsetY");
  Rectangle* own = View()->Rect();
  own->SetPivot(param->GetByID<Vector2>("Pivot"));
  own->SetAnchors({anchorX.x, anchorY.x}, {anchorX.y, anchorY.y});
  // Along a stretched side the offsets are gaps, otherwise a place and a length.
  if (anchorX.x != anchorX.y) {
    // Each call changes one axis and hands back the present value of the other. An OffsetX of {20,
    // 30} leaves 20 free on the left and 30 on the right; the upper offset is negated because it
    // counts inward.
    own->SetOffsetMin({offsetX.x, own->OffsetMin().y});
    own->SetOffsetMax({-offsetX.y, own->OffsetMax().y});
  } else {
    // Here an OffsetX of {20, 30} means a place at 20 and a width of 30.
    own->SetAnchoredPosition({offsetX.x, own->AnchoredPosition().y});
    own->SetWidth(offsetX.y);
  }
  if (anchorY.x != anchorY.y) {
    own->SetOffsetMin({own->OffsetMin().x, offsetY.x});
    own->SetOffsetMax({own->OffsetMax().x, -offsetY.y});
  } else {
    own->SetAnchoredPosition({own->AnchoredPosition().x, offsetY.x});
    own->SetHeight(offsetY.y);
  }
}

void UTTextBox::PlaceLabels(const UTParams* param, bool autoSize, bool noTitle) {
  Rectangle* text = RectangleOf(textLabel);
  Rectangle* title = RectangleOf(titleLabel);
  const float height = View()->Rect()->Height();
  const bool noImage = param->ContainsByID("NoImage") && param->GetByID<bool>("NoImage");
  const auto setLeft = [](Rectangle* label, float left) {
    label->SetOffsetMin({left, label->OffsetMin().y});
  };
  const auto setTop = [](Rectangle* label, float top) { label->SetOffsetMax({label->OffsetMax().x, top}); };
  UTWidget* image = nullptr;
  View()->TryGetWidget("Image", image);

  // With neither NoTitle nor a TitleSize the labels stay where they are.
  if (noTitle) {
    title->SetSizeDelta({0, 0});
    if (!autoSize) text->SetHeight(height - 2 * baseOffset.y);
    SettleLayout();
    // The picture stands beside the text, so it is no higher than the text: a font size of 24
    // gives 30, but a text 28.6 high limits it to 28. The layout is settled first because this
    // height is read from it.
    const float side = std::trunc(std::min(textLabel->FontSize() * 1.25f, text->Height()));
    if (!noImage) View()->SetWidget("Image", Vector2{side, side});
    // Leaves a gap, the picture and another gap: with a baseOffset.x of 20 and a picture of 30 the
    // text starts at 70. Without the widget only the two gaps remain.
    setLeft(text, 2 * baseOffset.x + (image ? image->Size().x : 0));
    setTop(text, -baseOffset.y);
  } else if (param->ContainsByID("TitleSize")) {
    titleLabel->SetFontSize(static_cast<float>(param->GetByID<int32_t>("TitleSize")));
    // The title's line is also the side of the picture. A font size of 30 gives 37.5, cut to 37.
    const float line = std::trunc(titleLabel->FontSize() * 1.25f);
    title->SetHeight(line);
    if (!noImage) View()->SetWidget("Image", Vector2{line, line});
    setLeft(title, baseOffset.x);
    // The text begins below a gap, the title and a second gap, at -57 for a line of 37 and a
    // baseOffset.y of 10. The third gap in the height below is the one under the text.
    setTop(text, -2 * baseOffset.y - line);
    if (!autoSize) text->SetHeight(height - 3 * baseOffset.y - line);
    if (param->ContainsByID("TextToTitleOffset") && param->GetByID<bool>("TextToTitleOffset")) {
      setLeft(text, text->OffsetMin().x + baseOffset.x + line);
    }
  }
}

// Pages

void UTTextBox::NewPage(UTTextBoxPage* page) { Show(ParsePage(page), true); }

void UTTextBox::SetPage(const std::string& pageID) {
  // Emptied before the page is looked up, so the way back is gone even if no page is found.
  stack_.clear();
  Open(pageID);
}

void UTTextBox::Back() {
  // The last id is that of the page being shown, so going back takes two. From A, B, C the stack
  // becomes A, B, and B is shown without being pushed again.
  if (stack_.size() < 2) return;
  stack_.pop_back();
  if (const Ref<UTTextBoxPage>* page = pages_.find(stack_.back())) Show(*page, false);
}

void UTTextBox::Clear() {
  // Show calls that are still delayed find no current page afterwards and do nothing. With pages_
  // empty, an id opened later is asked of the service again.
  ClearContent();
  pages_.clear();
  stack_.clear();
  currentPage_ = nullptr;
  if (UTWidget * title; View()->TryGetWidget("Title", title)) title->SetTextDirect("");
  if (UTWidget * text; View()->TryGetWidget("Text", text)) text->SetTextDirect("");
  View()->SetWidget("Image", UTToolBox::GetEmptySprite());
}

void UTTextBox::Open(const std::string& pageID) {
  // If neither pages_ nor the service has the page, the one on the screen stays.
  if (const Ref<UTTextBoxPage>* known = pages_.find(pageID)) return Show(*known, true);
  auto* pedia = Morvik::OptionalServices::ByKey<Morvik::IPedia>(StaticType::Pedia);
  UTTextBoxPage* page = nullptr;
  if (pedia && pedia->GetPediaItem(pageID, page) && page) NewPage(page);
}

void UTTextBox::Show(UTTextBoxPage* page, bool push) {
  if (push) {
    // A page with a known id replaces the older one, while the stack takes the id once more.
    pages_.set(page->ID(), page);
    stack_.push_back(page->ID());
  }
  if (btnBack) btnBack->interactable = stack_.size() > 1;
  // Called before currentPage_ changes, so an override still gets the previous page from
  // CurrentPage.
  OnPageChanged(page->ID());
  currentPage_ = page;
  ClearContent();
  // The hidden label gets the text at once, so the height passed to AfterPageChanged is the new
  // one even while the visible text waits for its delay.
  testLabel_->SetText(BodyText());
  DelayedAction(delayBeforeChangingTitle, {this, &UTTextBox::ShowTitle});
  DelayedAction(delayBeforeChangingText, {this, &UTTextBox::ShowText});
  View()->SetWidget("Image", page->TitleImage());
  DrawImages();
  DrawLinks();
  DrawSeparators();
  AfterPageChanged(page->ID(), TextHeight());
}

void UTTextBox::ShowTitle() {
  // Reads the page when the delay is over, not when it was set: after two quick changes both calls
  // show the newer title.
  if (!currentPage_) return;
  if (UTWidget * title; View()->TryGetWidget("Title", title)) title->SetTextDirect(currentPage_->Title());
  OnTitleChanged();
}

void UTTextBox::ShowText() {
  if (!currentPage_) return;
  if (UTWidget * text; View()->TryGetWidget("Text", text)) text->SetTextDirect(BodyText());
  OnTextChanged(TextHeight());
}

std::string UTTextBox::BodyText() {
  // Both labels take their text from here, so the measured text and the visible one match. Needs a
  // current page.
  return useNumbersColor ? UTToolBox::ColorText(currentPage_->Text(), numbersColor) : currentPage_->Text();
}

int32_t UTTextBox::TextHeight() {
  // Without settling, the height could still be that of the text before. Fractions are cut: 120.8
  // gives 120.
  SettleLayout();
  return static_cast<int32_t>(RectangleOf(testLabel_)->Height());
}

// Pictures, links and lines

void UTTextBox::ClearContent() {
  // Goes through a copy of the list, so destroying a picture can't disturb the loop.
  for (engine::Transform* picture : std::vector(imagesParent_->Children())) {
    engine::Scenes::Destroy(picture->object);
  }
  // The member is emptied before the first view is destroyed, so it holds none of them during the
  // loop.
  for (UTView* view : std::exchange(linksConts_, {})) {
    view->Destroy();
    engine::Scenes::Destroy(view->object);
  }
}

void UTTextBox::DrawImages() {
  const auto side = static_cast<float>(ImageSize());
  for (const UTTextBoxImage& picture : currentPage_->Images()) {
    engine::Sprite* sprite = nullptr;
    // A picture without a name or a sprite is left out, and the others are still drawn.
    if (picture.tag.empty() || !UTToolBox::GetResourceSprite(picture.tag, sprite)) continue;
    engine::SceneObject* holder = engine::SceneObject::Create<Rectangle>(picture.tag, imagesParent_);
    auto* place = As<Rectangle>(holder->transform);
    place->SetSizeDelta({side, side});
    // The page gives the upper end, the rectangle is placed by its centre. With a side of 20 and a
    // y of 40 it goes to -50.
    place->SetAnchoredPosition({picture.position.x, -picture.position.y - side / 2});
    auto* image = holder->Add<engine::Image>();
    image->SetSprite(sprite);
    if (useImagesColor) image->color = imagesColor;
  }
}

void UTTextBox::DrawLinks() {
  int32_t index = 0;
  for (const UTTextBoxLink& link : currentPage_->Links()) {
    // The index is the link's number in the page, by which OnLinkEvent finds it again.
    UTView* view = AddView(linkPrefab, linksParent_, "Link", index++);
    view->Rect()->SetAnchoredPosition(
        {link.position.x, -link.position.y - static_cast<float>(TextSize() / 2)});
    view->Rect()->SetSizeDelta(link.size);
    if (UTAnimation* open = view->GetSet(UIAnimationEvent::Open)) open->puppet = true;
    view->OnViewEvent.Add(this, &UTTextBox::OnLinkEvent);
  }
}

void UTTextBox::DrawSeparators() {
  int32_t index = 0;
  for (int32_t y : currentPage_->Separators()) {
    UTView* view = AddView(separatorPrefab, separatorsParent_, "Separator", index++);
    view->Rect()->SetAnchoredPosition({0, static_cast<float>(-y - TextSize() / 2)});
    view->PlayAnimation(UIAnimationEvent::Open);
  }
}

UTView* UTTextBox::AddView(UTView* original, Rectangle* parent, const std::string& name, int32_t index) {
  UTView* view = View()->AddChild(engine::Instantiate(original, parent), parent);
  view->SetName(name + std::to_string(index));
  view->index = index;
  // Puts links and separators in one list, from which ClearContent removes them when the page
  // changes.
  linksConts_.push_back(view);
  return view;
}

void UTTextBox::OnLinkEvent(UTView* view, ViewEvent event) {
  if (event != ViewEvent::MouseDown) return;
  // A copy, because Open may replace the current page, which owns the string.
  const std::string page = currentPage_->Links()[static_cast<size_t>(view->index)].tag;
  // Sent before the page opens, and also when no page has this id.
  ExtensionsBase::Reaction(StaticType::UI, Message::TextBoxLink, {UTParams::New(page)});
  Open(page);
}

// Lists what can be reached by name, including SetPage and Back, which are protected in C++. The
// hidden label and the layers aren't listed, as Init makes them.
void UTTextBox::Describe(engine::Type& type) {
  type.Field("main", &UTTextBox::main);
  type.Field("linkPrefab", &UTTextBox::linkPrefab);
  type.Field("separatorPrefab", &UTTextBox::separatorPrefab);
  type.Field("textLabel", &UTTextBox::textLabel);
  type.Field("titleLabel", &UTTextBox::titleLabel);
  type.Field("btnBack", &UTTextBox::btnBack);
  type.Field("baseOffset", &UTTextBox::baseOffset);
  type.Field("useNumbersColor", &UTTextBox::useNumbersColor);
  type.Field("numbersColor", &UTTextBox::numbersColor);
  type.Field("useLinksColor", &UTTextBox::useLinksColor);
  type.Field("linksColor", &UTTextBox::linksColor);
  type.Field("useLinksItalic", &UTTextBox::useLinksItalic);
  type.Field("useImagesColor", &UTTextBox::useImagesColor);
  type.Field("imagesColor", &UTTextBox::imagesColor);
  type.Field("useQuotesColor", &UTTextBox::useQuotesColor);
  type.Field("quotesColor", &UTTextBox::quotesColor);
  type.Field("linkOversize", &UTTextBox::linkOversize);
  type.Field("delayBeforeChangingTitle", &UTTextBox::delayBeforeChangingTitle);
  type.Field("delayBeforeChangingText", &UTTextBox::delayBeforeChangingText);
  type.Field("useSeparators", &UTTextBox::useSeparators);
  type.Method("SetPage", &UTTextBox::SetPage);
  type.Method("Back", &UTTextBox::Back);
}
ENGINE_TYPE(UTTextBox)

}  // namespace RUDevuz
