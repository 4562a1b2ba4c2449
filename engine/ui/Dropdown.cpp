#include "engine/ui/Dropdown.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"

namespace engine {

void Dropdown::Wake() {
    value = _value;
    if (_popup) _popup->SetActive(false);
    Show();
    if (Ui::Exists()) Ui::Current().Resized.Subscribe(this, [this] { Close(); });  // its list would stay behind
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    _options = std::move(options);
    Show();
}

void Dropdown::SetValue(int index) {
    if (_value == index) return;
    _value = index;
    Show();
    value = index;
}

void Dropdown::Show() {
    if (_label) _label->SetText(_value >= 0 && _value < int(_options.size()) ? _options[size_t(_value)] : "");
}

void Dropdown::OnClick(const Pointer& pointer) {
    if (!IsInteractable()) return;
    Button::OnClick(pointer);
    Open();
}

void Dropdown::OnKey(const InputEvent& event) {
    if (event.kind == InputEvent::KeyDown && event.key == Key::Escape) Close();
}

void Dropdown::Open() {
    if (!_popup || !_list || !_option || IsOpen()) return;
    for (int i = 0; i < int(_options.size()); ++i) {
        Object& row = _option->GetObject().Clone();
        _shown.push_back(row);
        for (Text* text : row.GetInChildren<Text>(true)) {
            text->SetText(_options[size_t(i)]);
            if (i == _value) text->SetColor(Theme::Get().FindColor("coral-pale"));
        }
        row.Get<Button>()->Clicked.Subscribe(this, [this, i] {
            SetValue(i);
            Close();
        });
    }
    // The popup covers the canvas wherever the button stands, in front of everything on it.
    Object* canvas = &FindCanvas()->GetObject();
    _popup->SetParent(canvas, false);
    _popup->transform.Fill();
    _popup->SetActive(true);
    Ui::Current().SetKeyTarget(this);
    LayoutGroup::ArrangeAll();

    const Transform& own = GetObject().transform;
    Transform& list = _list->transform;
    const Box button = own.Rect(), screen = canvas->transform.Rect();
    // As it stands when no finger makes it smaller.
    const Transform& around = GetObject().Parent()->transform;
    const auto place = [&](Vec2 point) {
        return Vec2(canvas->transform.ToLocal(around.ToWorld(own.LocalPosition() + Vec3(point, 0))));
    };
    constexpr float gap = 12;
    const float wanted = _option->GetObject().Parent()->transform.Size().y;
    const float roomBelow = place(button.min).y - screen.min.y - 2 * gap;
    const float roomAbove = screen.max.y - place(button.max).y - 2 * gap;
    const bool below = wanted <= roomBelow || roomBelow >= roomAbove;
    list.SetPivot({0, below ? 1.f : 0.f});
    list.SetSize({button.Size().x, std::min(wanted, below ? roomBelow : roomAbove)});
    const Vec2 corner = below ? place(button.min) - Vec2(0, gap) : place({button.min.x, button.max.y}) + Vec2(0, gap);
    list.SetPosition(canvas->transform.ToWorld(Vec3(corner, 0)));
    LayoutGroup::ArrangeAll();
    if (_value >= 0 && _value < int(_shown.size()))
        if (auto* scroll = _option->GetInParent<ScrollView>()) scroll->Reveal(*_shown[size_t(_value)], 0);
}

void Dropdown::Close() {
    if (!IsOpen()) return;
    _popup->SetActive(false);
    _popup->SetParent(&GetObject(), false);  // and ends with it
    for (const Ref<Object>& row : _shown)
        if (row) row->Destroy();
    _shown.clear();
    if (Ui::Exists() && Ui::Current().KeyTarget() == this) Ui::Current().SetKeyTarget(nullptr);
}

}  // namespace engine
