#include "engine/model/ModelView.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/RenderScale.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {

// On slow machines the models take turns: one of them is drawn in each frame.
struct Turns {
    std::vector<const ModelView*> views;
    uint64_t frame = 0;     // the last one in which a model was drawn
    float seconds = 0.01f;  // that frames take, averaged

    void Follow(float delta) { seconds += (delta - seconds) * 0.05f; }
    bool AreNeeded() const { return seconds > 1 / 45.f; }
};
Turns turns;

}  // namespace

ModelView::ModelView() {
    _blocks = false;
    finish.Set("_SilhouetteColor", Color::Hex(0x1A1233));
}

// Her picture has the proportions of the old rectangle.
void ModelView::Wake() {
    if (!Ui::Exists()) return;
    Ui::Current().Resized.Subscribe(this, [this] {
        if (!_figure || !IsActiveAndEnabled()) return;
        Live(0);
        Draw();
    });
}

void ModelView::OnEnable() { turns.views.push_back(this); }
void ModelView::OnDisable() { std::erase(turns.views, this); }

Task<> ModelView::Start() {
    if (!_files.empty() && !_wasAsked) co_await Show(_files);
}

Task<bool> ModelView::Show(std::vector<std::string> files) {
    _files = files, _wasAsked = true;
    ModelPtr model;
    try {
        model = co_await Model::Load(files);
    } catch (const std::runtime_error& error) {
        LogWarning(files.empty() ? "" : files.front(), ": ", error.what());
        co_return false;
    }
    if (_files != files) co_return false;  // another one was wanted meanwhile
    if (_picture) Replaced(std::make_shared<Sprite>(_picture, _picture->Area(), _picture->Size()));
    _picture = nullptr;
    _figure = std::make_shared<Figure>(model);
    _motion.emplace(model);
    _motion->SetRest(_animation);
    _motion->SetAdded(_added);
    _neck = std::max(model->FindBone("Neck"), 0);
    _high = _figure->BonePlace(_neck)[3].y;
    FindParts();
    Live(1);
    Draw();
    co_return true;
}

void ModelView::Arrive() {
    if (_figure) Live(0);  // what follows her bones is there at once
    _arrives = true;
}

void ModelView::FindParts() {
    _followers.clear(), _faces.clear();
    const Model& model = _figure->GetModel();
    for (size_t i = 0; i < model.bones.size(); ++i)
        if (Object* object = GetObject().Find(model.bones[i].name)) _followers.push_back({object, int(i)});
    for (const Model::Mesh& mesh : model.meshes) {
        Object* object = GetObject().Find(mesh.name);
        ShapedMesh* shaped = object ? object->Get<ShapedMesh>() : nullptr;
        if (!shaped) continue;
        std::vector<std::string> names;
        for (uint32_t i = 0; i < mesh.shapes.count; ++i) names.push_back(model.shapes[mesh.shapes.first + i].name);
        shaped->SetShapes(std::move(names));
        shaped->size = mesh.size;
        _faces.push_back({shaped, mesh.shapes.first});
    }
}

// After everybody has said where the eyes look and what the mouth does.
void ModelView::LateUpdate() {
    const Time& time = World::Current().time;
    if (turns.views.front() == this) turns.Follow(time.unscaledDelta);
    if (!_figure) return;
    _sinceDrawn += time.delta, _sinceLived += time.delta;
    if (!_arrives && (_sinceDrawn < 1 / _rate - 0.001f || !IsItsTurn())) return;
    turns.frame = _drawnIn = time.frame;
    _sinceDrawn = 0;
    Live(std::exchange(_sinceLived, 0.f));
    Draw();
}

bool ModelView::IsItsTurn() const {
    if (!turns.AreNeeded()) return true;
    const bool waitsLongest = std::ranges::none_of(
        turns.views, [&](const ModelView* other) { return other->_figure && other->_drawnIn < _drawnIn; });
    return waitsLongest && turns.frame != World::Current().time.frame;
}

void ModelView::Live(float seconds) {
    _motion->Advance(seconds);
    if (std::exchange(_arrives, false)) seconds = 1;
    const Mat4 turned = glm::rotate(Mat4(1), glm::radians(_turn), Vec3(0, 1, 0));
    _figure->place = _stage ? _stage->place * turned : turned;
    _figure->sun = sun;
    for (const Face& face : _faces)
        for (int i = 0; face.mesh && i < face.mesh->Count(); ++i)
            _figure->Approach(face.first + size_t(i), face.mesh->Weight(i) / 100, seconds);
    _motion->Pose(*_figure);
    _figure->Settle(seconds);
    for (const Follower& follower : _followers) {
        if (!follower.object) continue;
        if (_stage) follower.object->transform.SetWorldFrame(_figure->BonePlace(follower.bone));
        else follower.object->transform.SetLocalPosition(_figure->BonePlace(follower.bone)[3]);
    }
}

Mat4 ModelView::Eye() const {
    if (_stage) return _stage->eye;
    constexpr float away = 2.4f;  // metres
    const Vec2 size = GetObject().transform.Rect().Size();
    const Vec3 middle{0, _high + _above - _seen * 0.5f, 0};
    return glm::perspectiveLH_NO(2 * std::atan(_seen * 0.5f / away), size.x / size.y, 0.1f, 10.0f) *
           glm::lookAtLH(middle - Vec3(0, 0, away), middle, Vec3(0, 1, 0));
}

// Graphics cards have time for fine edges. On dense screens nobody sees the steps of others.
float ModelView::Sharpness() const {
    constexpr float onCards = 1.5f, dense = 200;  // dpi
    const Screen* screen = Screen::Current();
    const bool showsSteps = screen && screen->DrawsFine() && screen->Dpi() < dense;
    return showsSteps ? std::max(onCards, _sharpness) : _sharpness;
}

void ModelView::Draw() {
    const Canvas* canvas = FindCanvas();
    const float pixels = _pixels > 0 ? _pixels : canvas ? canvas->Scale() : 1;
    const Vec2 size = GetObject().transform.Rect().Size() * pixels * RenderScale();
    if (size.x < 1 || size.y < 1) return;
    const Mat4 eye = Eye();
    const float sharpness = Sharpness();
    const Vec2 whole = size * sharpness;  // pixels
    const Box area = FigurePicture::AreaOf(*_figure, eye, _reach);
    const Vec2 from = glm::floor(area.min * whole), needed = glm::max(glm::ceil(area.max * whole) - from, Vec2(1));
    // She moves all the time: a new picture is only made when this one is too small, or far too large.
    constexpr float step = 96, tooLarge = 2;
    if (!_picture || _picture->Sharpness() != sharpness || glm::any(glm::greaterThan(needed, _picture->Size())) ||
        _picture->Size().x * _picture->Size().y > tooLarge * (needed.x + step) * (needed.y + step))
        _picture = std::make_shared<FigurePicture>((glm::ceil(needed / step) + 0.5f) * step / sharpness, sharpness);
    const Vec2 part = whole / _picture->Size(), shift = (whole - 2.0f * from) / _picture->Size() - 1.0f;
    Mat4 cut(1);
    cut[0][0] = part.x, cut[1][1] = part.y, cut[3][0] = shift.x, cut[3][1] = shift.y;
    _picture->Show(_figure, cut * eye, light, finish);
    const Box filled = _picture->Area();
    _shown = {(from + filled.min * _picture->Size()) / whole, (from + filled.max * _picture->Size()) / whole};
    MarkChanged();
}

void ModelView::Turn(std::string_view bone, const Quat& turn) {
    if (const int found = _figure ? _figure->GetModel().FindBone(bone) : -1; found >= 0) _figure->Turn(found, turn);
}

ModelView::Seen ModelView::See(std::string_view bone, Vec3 beside) const {
    const Box rect = GetObject().transform.Rect();
    const int found = _figure ? _figure->GetModel().FindBone(bone) : -1;
    if (found < 0) return {rect.Center()};
    const Vec4 point = _figure->BonePlace(found)[3] + _figure->place * Vec4(beside, 0);
    const Mat4 eye = Eye();
    const auto show = [&](Vec4 at) { return rect.Center() + Vec2(at) / at.w * rect.Size() * 0.5f; };
    const Vec2 place = show(eye * point);
    constexpr float near = 0.1f;  // metres
    return {place, glm::length(show(eye * (point + Vec4(0, near, 0, 0))) - place) / near};
}

void ModelView::Build(Mesh& mesh) {
    if (_picture) mesh.AddQuad(Shown(), _picture->Area(), {.color = GetColor(), .fill = Fill::Picture});
}

Box ModelView::Shown() const {
    const Box rect = GetObject().transform.Rect();
    return _picture ? Box{rect.min + _shown.min * rect.Size(), rect.min + _shown.max * rect.Size()} : rect;
}

}  // namespace engine
