/*
 * Runs a Dear ImGui context of its own inside a UI rectangle. LateFrame selects the context, feeds
 * it size, time, finger and one typed entry, then raises Building between Begin and End so that
 * listeners fill the window. Render leaves draw data behind, which Draw turns into the engine's
 * triangles. Both have to select the context first, since ImGui works on one current context at a
 * time, and both ways the y axis is flipped, as ImGui counts it downwards.
 */
#include "Program/Developer/ImGuiView.h"

#include "Engine/Drawing/Texture.h"

#include <algorithm>
#include <imgui/imgui.h>

namespace Quarrow::App {

COMPONENT(ImGuiView)

static constexpr std::pair<ImGuiKey, Key> cKeys[] = {
    {ImGuiKey_Backspace, Key::Backspace}, {ImGuiKey_Delete, Key::Delete}, {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},    {ImGuiKey_Home, Key::Home},     {ImGuiKey_End, Key::End},
    {ImGuiKey_Enter, Key::Enter},
};

static void SetKey(ImGuiIO& io, ImGuiKey key, bool isDown) {
#if IMGUI_VERSION_NUM < 18700 // Debian 12
    // Old versions look keys up through KeyMap. Mapping each key to itself lets KeysDown be
    // indexed by ImGuiKey.
    io.KeyMap[key] = key;
    io.KeysDown[key] = isDown;
#else
    io.AddKeyEvent(key, isDown);
#endif
}

static std::shared_ptr<const Pixels> PaintFont(ImFontAtlas& atlas) {
    ImFontConfig config;
    config.SizePixels = 26;
    atlas.AddFontDefault(&config);
    unsigned char* alphas = nullptr;
    int width = 0, height = 0;
    atlas.GetTexDataAsAlpha8(&alphas, &width, &height);
    auto pixels = std::make_shared<Pixels>(width, height);
    // Repeats the coverage byte in all four channels: 0x80 becomes 0x80808080.
    for (uint32_t& color : pixels->colors)
        color = *alphas++ * 0x01010101u;
    return pixels;
}

ImGuiView::ImGuiView() = default;

ImGuiView::~ImGuiView() {
    if (mContext)
        ImGui::DestroyContext(mContext);
}

void ImGuiView::Created() {
    ImGui::SetCurrentContext(mContext = ImGui::CreateContext());
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    ImGui::GetStyle().ScaleAllSizes(2);
    mFont = std::make_unique<Texture>([pixels = PaintFont(*io.Fonts)] { return pixels; });
}

void ImGuiView::Disabled() {
    mTyped.clear();
    if (Keyboard::Current().IsWith(this))
        Keyboard::Current().Give(nullptr);
}

void ImGuiView::OnKey(Key key) { mTyped.insert(mTyped.end(), {{"", key}, {}}); } // down, and up again

void ImGuiView::FeedInput() {
    ImGuiIO& io = ImGui::GetIO();
    Box box = Get<UIRect>()->LocalBox();
    io.DisplaySize = {box.Size().x, box.Size().y};
    // ImGui asserts that the time step is above zero, so a frame without elapsed time counts as
    // 0.1 ms.
    io.DeltaTime = std::max(World::Current().UnscaledFrameTime(), 1e-4f);
    // After the release the position stays where the finger last was, so ImGui sees the button
    // come up over the same widget.
    if (mIsPressed) {
        Vec2 finger = Owner()->ToLocal(Camera::UI()->ScreenToWorld(Pointer::Current().Screen()));
        io.MousePos = {finger.x - box.min.x, box.max.y - finger.y};
    }
    io.MouseDown[0] = mIsPressed;
    // A key is down just for the frame in which its entry is in front; the empty entry behind it
    // lifts it. Two Backspaces thus take four frames and delete twice.
    for (auto [theirs, ours] : cKeys)
        SetKey(io, theirs, !mTyped.empty() && mTyped.front().key == ours);
    if (mTyped.empty())
        return;
    io.AddInputCharactersUTF8(mTyped.front().text.c_str());
    mTyped.pop_front();
}

void ImGuiView::LateFrame() {
    ImGui::SetCurrentContext(mContext);
    FeedInput();
    ImGui::NewFrame();
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    ImGui::Begin("View", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    Building.Raise();
    ImGui::End();
    ImGui::Render();
}

// The painter doesn't clip, so what reaches beyond its window is pressed onto the edge.
static Vertex ToVertex(const ImDrawVert& vertex, const ImVec4& clip, const Matrix& toWorld) {
    ImVec4 color = ImGui::ColorConvertU32ToFloat4(vertex.col);
    Vec2 place{std::max(clip.x, std::min(vertex.pos.x, clip.z)), std::max(clip.y, std::min(vertex.pos.y, clip.w))};
    return {toWorld.Point(place), {vertex.uv.x, vertex.uv.y}, {color.x, color.y, color.z, color.w}};
}

void ImGuiView::Draw(Painter& painter) const {
    ImGui::SetCurrentContext(mContext);
    const ImDrawData* frame = ImGui::GetDrawData();
    if (!frame)
        return;
    Box box = Get<UIRect>()->LocalBox();
    // The reverse of the flip in FeedInput: in a box from (-100, -50) to (100, 50), ImGui's (100,
    // 20) lands on local (0, 30).
    Matrix toWorld = Owner()->ToWorld() * Matrix{{1, 0}, {0, -1}, {box.min.x, box.max.y}};
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    for (int i = 0; i < frame->CmdListsCount; i++) {
        const ImDrawList* list = frame->CmdLists[i];
        for (const ImDrawCmd& command : list->CmdBuffer)
            for (ImDrawIdx index : std::span(list->IdxBuffer.Data + command.IdxOffset, command.ElemCount)) {
                // Each index gets a vertex of its own, because the clamped place depends on the
                // command's clip rectangle.
                indices.push_back(static_cast<int>(vertices.size()));
                vertices.push_back(ToVertex(list->VtxBuffer[index], command.ClipRect, toWorld));
            }
    }
    painter.Draw(mFont.get(), vertices, indices);
}

} // namespace Quarrow::App
