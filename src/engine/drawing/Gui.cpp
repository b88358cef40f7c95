/*
 * Runs the tools' passes through ImGui and hands the result to a Painter. Update feeds in the
 * device's input and makes one pass for each typed key, then one for drawing; during a pass, the
 * callbacks in passes call BeginWindow, Label, Button and TextField. Draw later turns the output
 * of the last pass into triangles, so it has to follow Update. Labels bypass ImGui's font: a pass
 * keeps them in labels_ and leaves a marker in ImGui's list, which Draw replaces with the text.
 * The names in focus_, active_ and fields_ carry the state of text fields from one pass to the
 * next.
 */
#include "engine/drawing/Gui.h"

#include <imgui.h>

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr float fontSize = 11;

// Enter, Escape, Tab and the vertical arrows belong to the tools.
constexpr std::pair<ImGuiKey_, Key> editingKeys[] = {{ImGuiKey_LeftArrow, Key::Left},
                                                     {ImGuiKey_RightArrow, Key::Right},
                                                     {ImGuiKey_Home, Key::Home},
                                                     {ImGuiKey_End, Key::End},
                                                     {ImGuiKey_Backspace, Key::Backspace},
                                                     {ImGuiKey_Delete, Key::Delete},
                                                     {ImGuiKey_A, Key::A},
                                                     {ImGuiKey_C, Key::C},
                                                     {ImGuiKey_V, Key::V},
                                                     {ImGuiKey_X, Key::X},
                                                     {ImGuiKey_Y, Key::Y},
                                                     {ImGuiKey_Z, Key::Z}};

// Lives only for one call of InputText. The text is the caller's, and isNew says that it must
// replace what the field has been working on.
struct Edit {
  std::string* text;
  bool isNew;
};

// ImGui calls this from within InputText, when the text needs another size and in each pass while
// the field is active.
int OnEdit(ImGuiInputTextCallbackData* data) {
  auto* edit = static_cast<Edit*>(data->UserData);
  if (data->EventFlag == ImGuiInputTextFlags_CallbackResize) {
    edit->text->resize(data->BufTextLen);
    // Resizing may move the characters, so ImGui has to be told where they are now.
    data->Buf = edit->text->data();
  } else if (edit->isNew) {
    // While it is edited, the field works on a text of its own.
    std::string text = *edit->text;
    data->DeleteChars(0, data->BufTextLen);
    data->InsertChars(0, text.c_str());
    data->CursorPos = data->SelectionStart = data->SelectionEnd = data->BufTextLen;
    edit->isNew = false;
  }
  return 0;
}

}  // namespace

Gui::~Gui() {
  if (context_) ImGui::DestroyContext(context_);
}

void Gui::Begin() {
  context_ = ImGui::CreateContext();
  ImGui::SetCurrentContext(context_);
  ImGuiIO& io = ImGui::GetIO();
  // Without these names ImGui keeps no settings or log files.
  io.IniFilename = io.LogFilename = nullptr;
  // ImGui looks a key up in KeysDown at the index given here. As that is the value of Key itself,
  // Update can use typed keys as indices directly.
  for (auto [key, place] : editingKeys) io.KeyMap[key] = static_cast<int>(place);
  ImGuiStyle& style = ImGui::GetStyle();
  style.AntiAliasedLines = style.AntiAliasedFill = false;
  style.WindowBorderSize = 0;
  // ImGui's own minimum would enlarge small windows beyond the rectangle asked for.
  style.WindowMinSize = {1, 1};

  uint8_t* pixels;
  int width, height;
  // This also builds the font, which must be done before the first NewFrame. The pixels belong to
  // ImGui and are gone after ClearTexData, so they are copied first.
  io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
  glyphs_ = Texture::Create(width, height);
  std::copy_n(pixels, glyphs_->pixels.size(), glyphs_->pixels.data());
  io.Fonts->ClearTexData();
}

void Gui::Update() {
  // Without passes this stays false, and Draw leaves out what an earlier frame had shown.
  isDrawn_ = false;
  if (passes.IsEmpty()) return;
  if (!context_) Begin();
  ImGui::SetCurrentContext(context_);
  const Input& input = Client::Current().Of<Input>();
  ImGuiIO& io = ImGui::GetIO();
  const Vector2 size = Client::Current().Of<Screen>().Size();
  io.DisplaySize = {size.x, size.y};
  // The pointer's height is counted from the bottom, ImGui's from the top: on a screen 600 high,
  // 100 becomes 500.
  io.MousePos = {input.PointerPosition().x, size.y - input.PointerPosition().y};
  io.MouseDown[0] = input.IsHeld(Key::Primary);
  io.KeyCtrl = input.IsHeld(Key::LeftControl) || input.IsHeld(Key::RightControl);
  io.KeyShift = input.IsHeld(Key::LeftShift) || input.IsHeld(Key::RightShift);
  for (const Input::Typed& typed : input.Typing()) {
    if (typed.key >= Key::Primary) continue;  // of the mouse
    io.AddInputCharactersUTF8(typed.text.c_str());
    bool& isDown = io.KeysDown[static_cast<int>(typed.key)];
    // Text may come without a key; then only its characters count. The key is down for this one
    // pass, in which the tools see it as their event.
    isDown = typed.key != Key::None;
    Pass(GuiEvent::KeyDown, typed.key);
    isDown = false;
  }
  // Always the last kind of pass, because ImGui keeps the output of the latest one only, and
  // labels_ has to match it.
  Pass(GuiEvent::Draw, Key::None);
  // A field must have the keyboard before anything is typed: it begins with all its text selected.
  if (isFocusing_) Pass(GuiEvent::Draw, Key::None);
  isDrawn_ = true;
}

void Gui::Pass(GuiEvent event, Key key) {
  event_ = event;
  eventKey_ = key;
  labels_.clear();
  isFocusing_ = false;
  // ImGui demands a time above 0, but the clock may not have moved.
  ImGui::GetIO().DeltaTime = std::max(1e-4f, Client::Current().clock.RealDelta());
  ImGui::NewFrame();
  // What stands in no window stands in this one, behind all others.
  ImGui::SetNextWindowPos({0, 0});
  ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
  // Stays in force until the pop below, so windows opened by the passes have no padding either.
  ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
  ImGui::Begin("##screen", nullptr,
               ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoMove |
                   ImGuiWindowFlags_NoBringToFrontOnFocus);
  Log::Guard(nullptr, passes);
  ImGui::End();
  ImGui::PopStyleVar();
  ImGui::Render();
}

void Gui::BeginWindow(int32_t id, const Rect& rect, const std::string& title) {
  ImGui::SetNextWindowPos({rect.x, rect.y});
  ImGui::SetNextWindowSize({rect.width, rect.height});
  // ImGui knows a window by what follows the three signs, so its title can change while it stays
  // the same window. Each call needs its EndWindow.
  ImGui::Begin((title + "###" + std::to_string(id)).c_str(), nullptr,
               ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoCollapse |
                   ImGuiWindowFlags_NoScrollbar | ImGuiWindowFlags_NoScrollWithMouse |
                   ImGuiWindowFlags_NoFocusOnAppearing);  // a text field keeps the keyboard
}

void Gui::EndWindow() { ImGui::End(); }

void Gui::Label(const Rect& rect, const std::string& text, TextAnchor anchor) {
  TextSettings settings;
  settings.size = fontSize;
  PlacedLabel label{TextLayout(text, settings), {}};
  const ImVec2 window = ImGui::GetWindowPos();
  // A text 12 high in a rectangle of 20 leaves 8: in the middle it moves down by 4, at the bottom
  // by 8. Other anchors leave it at the top.
  const float room = rect.height - label.text.Height();
  label.corner = {window.x + rect.x, window.y + rect.y};
  if (anchor == TextAnchor::Middle) label.corner.y += room / 2;
  if (anchor == TextAnchor::Bottom) label.corner.y += room;
  // Drawn in its place among the rest.
  ImGui::GetWindowDrawList()->AddCallback([](const ImDrawList*, const ImDrawCmd*) {},
                                          reinterpret_cast<void*>(labels_.size()));
  // The marker above took the size before this was added, which is the index the label gets here.
  labels_.push_back(std::move(label));
}

bool Gui::Button(const Rect& rect, const std::string& text) {
  ImGui::SetCursorPos({rect.x, rect.y});
  // Known by its place: two may have the same text.
  const std::string id = "###" + std::to_string(rect.x) + " " + std::to_string(rect.y);
  return ImGui::Button((text + id).c_str(), {rect.width, rect.height});
}

void Gui::TextField(const Rect& rect, std::string& text, const std::string& name) {
  ImGui::SetCursorPos({rect.x, rect.y});
  ImGui::SetNextItemWidth(rect.width);
  if (focus_ == name) {
    // A field that is active already needs no further pass. Otherwise Update sees this flag and
    // makes one more. The request is cleared either way, so it works once.
    isFocusing_ = active_ != name;
    if (isFocusing_) ImGui::SetKeyboardFocusHere();
    focus_.clear();
  }
  const std::string* before = fields_.find(name);
  // The caller's text goes into the field when editing begins, or when it differs from what the
  // last pass left, which means that the program has changed it.
  Edit edit{&text, active_ != name || !before || *before != text};
  // ImGui makes a field as high as its font plus twice the padding: for a height of 25 and a font
  // of 13 that takes 6.
  const float padding = std::max(0.0f, (rect.height - ImGui::GetFontSize()) / 2);
  ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {ImGui::GetStyle().FramePadding.x, padding});
  // The size includes the closing zero, for which a string has room beyond its capacity.
  ImGui::InputText(("##" + name).c_str(), text.data(), text.capacity() + 1,
                   ImGuiInputTextFlags_CallbackAlways | ImGuiInputTextFlags_CallbackResize, OnEdit, &edit);
  ImGui::PopStyleVar();
  if (ImGui::IsItemActive()) {
    active_ = name;
    // The field has taken the key, so whatever comes later in this pass no longer sees it as
    // pressed.
    if (event_ == GuiEvent::KeyDown) event_ = GuiEvent::Used;
  } else if (active_ == name) {
    active_.clear();
  }
  fields_[name] = text;
}

void Gui::Draw(Painter& painter) {
  if (!isDrawn_) return;
  ImGui::SetCurrentContext(context_);
  const Rect whole = painter.Clip();
  const ImDrawData* data = ImGui::GetDrawData();
  // ImGui's plain shapes use a white spot in the same texture, so this one picture serves for
  // glyphs and areas alike.
  const Painter::Picture glyphs = painter.Fit(*glyphs_, 1);
  for (int i = 0; i < data->CmdListsCount; i++) {
    const ImDrawList& list = *data->CmdLists[i];
    for (const ImDrawCmd& command : list.CmdBuffer) {
      const ImVec4& clip = command.ClipRect;
      // ImGui gives two opposite corners: 10, 20, 110, 70 becomes a rectangle at 10, 20 that is
      // 100 wide and 50 high.
      painter.SetClip({clip.x, clip.y, clip.z - clip.x, clip.w - clip.y});
      // Label is what adds callbacks here. They are never called: their data is the index of the
      // label to be drawn at this point, over what came before and under what follows.
      if (command.UserCallback) {
        const PlacedLabel& label = labels_[reinterpret_cast<size_t>(command.UserCallbackData)];
        TextDrawing::Draw(painter, label.text, {Vector3::From(label.corner), {1, 0, 0}, {0, 1, 0}},
                          Color::White());
        continue;
      }
      for (unsigned j = 0; j + 2 < command.ElemCount; j += 3) {
        Painter::Corner corners[3];
        for (unsigned k = 0; k < 3; k++) {
          const ImDrawVert& vertex =
              list.VtxBuffer[list.IdxBuffer[command.IdxOffset + j + k] + command.VtxOffset];
          const ImVec4 color = ImGui::ColorConvertU32ToFloat4(vertex.col);
          corners[k] = {{vertex.pos.x, vertex.pos.y, 0},
                        {vertex.uv.x, vertex.uv.y},
                        Painter::Pack({color.x, color.y, color.z, color.w})};
        }
        painter.Draw(corners, glyphs);
      }
    }
  }
  // What is drawn after the tools must not be cut off by their last window.
  painter.SetClip(whole);
}

}  // namespace engine
