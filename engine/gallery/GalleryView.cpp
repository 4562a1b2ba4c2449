#include "engine/gallery/GalleryView.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Ui.h"

namespace engine {

void GalleryCell::Show(int row) {
    static constexpr const char* names[] = {"Confetti Signal", "Night Line 7", "Last Tram Waltz", "Paper Lanterns", "Blue Hour"};
    _number->SetText(std::to_string(row + 1));
    _name->SetText(names[row % 5]);
}

void GalleryView::Wake() {
    ShowColors();
    ShowStyles();
    ShowNumbers();
    ShowSounds();
    ShowMotion();
    _alwaysBusy->SetBusy(true);
}

Task<> GalleryView::Start() {
    _list->SetSource(this);
    _list->Reload();
    co_return;
}

namespace {
// Adds pieces to rows of so many.
void AddInRows(Object& column, const std::vector<std::string>& pieces, size_t perRow, int height) {
    for (size_t i = 0; i < pieces.size(); i += perRow) {
        std::string row = Join("<Row height='", height, "' spacing='gap'>");
        for (size_t k = i; k < i + perRow; ++k) row += k < pieces.size() ? pieces[k] : "<Object/>";
        BuildObject(row + "</Row>", column);
    }
}
}  // namespace

void GalleryView::ShowColors() {
    std::vector<std::string> swatches;
    for (const std::string& name : Theme::Get().colors)
        if (Theme::Get().FindColor(name).a > 0) swatches.push_back(Join("<GallerySwatch color='", name, "'/>"));
    AddInRows(*_colors, swatches, 4, 148);
}

void GalleryView::ShowStyles() {
    for (const auto& [name, style] : Theme::Get().styles) {
        const char* sample = name == "number" ? "1,234,567" : name == "stamp" ? "S A B C D" : "Music is time you can hear";
        BuildObject(Join("<GalleryStyle name='", name, "' sample='", sample, "' look='", name, "' note='", name, "  ", style.size,
                         " / ", style.weight, "'/>"),
                    *_styles);
    }
}

void GalleryView::ShowNumbers() {
    for (const std::string& name : Theme::Get().numbers) {
        const float value = Theme::Get().FindNumber(name);
        if (value >= 4)
            BuildObject(Join("<GalleryNumber name='", name, "' note='", name, "  ", value, "' length='", value, "'/>"), *_numbers);
    }
}

void GalleryView::ShowSounds() {
    std::vector<std::string> buttons;
    for (const auto& [name, cue] : Theme::Get().sounds)
        buttons.push_back(Join("<SecondaryButton text='", name, "' icon='volume_up' sound='", name, "' height='104'/>"));
    AddInRows(*_sounds, buttons, 2, 104);
}

void GalleryView::ShowMotion() {
    const struct {
        const char* note;
        const char* seconds;
        Ease ease;
    } moves[] = {{"quick, OutQuad", "quick", Ease::OutQuad}, {"calm, OutCubic", "calm", Ease::OutCubic},
                 {"calm, OutBack", "calm", Ease::OutBack},   {"slow, OutQuint", "slow", Ease::OutQuint},
                 {"slow, InOutSine", "slow", Ease::InOutSine}};
    for (const auto& move : moves) {
        Object& row = BuildObject(Join("<GalleryMove note='", move.note, "'/>"), *_motion);
        Object& dot = *row.Find("dot");
        const float seconds = Theme::Get().FindNumber(move.seconds), pause = 0.9f;
        // There, a rest, back, a rest.
        const float whole = 2 * (seconds + pause);
        StartTween(this, whole, nullptr, [=, &dot, ease = move.ease](float share) {
            const float time = share * whole, back = time - seconds - pause;
            const float way = Eased(ease, std::clamp((back > 0 ? back : time) / seconds, 0.f, 1.f));
            const float place = back > 0 ? 1 - way : way;
            dot.transform.SetAnchors({place, 0.5f}, {place, 0.5f});
            dot.transform.SetPivot({place, 0.5f});
        }).SetEase(Ease::Linear).SetLoops(-1);
    }
}

void GalleryView::Work() {
    const auto work = [](Ref<Button> button) -> Task<> {
        button->SetBusy(true);
        co_await Delay(2000);
        button->SetBusy(false);
    };
    work(_busyButton);
}

void GalleryView::Fill() {
    _gauge->SetValue(0);
    _gauge->SetValue(1, 1.5f);
}

void GalleryView::OpenWindow() {
    _window->SetActive(true);
    _window->Get<CanvasGroup>()->SetAlpha(0);
    TweenFade(*_window, 1, 0.2f);
    Object& window = *_window->Find("window");
    window.transform.SetLocalScale(0.9f);
    TweenScale(window, 1, 0.3f).SetEase(Ease::OutBack);
}

void GalleryView::CloseWindow() {
    TweenFade(*_window, 0, 0.2f).OnComplete([window = _window] { window->SetActive(false); });
}

void GalleryView::ReadLine() {
    constexpr float secondsPerCharacter = 0.04f;
    const auto characters = float(_line->Layout().Characters().size());
    _reading.Kill();
    _reading = TweenTo<float>(this, 0, characters, characters * secondsPerCharacter,
                              [text = _line](float now) { text->SetVisible(now); });
    _reading.SetEase(Ease::Linear);
}

void GalleryView::PlayResult() {
    for (const Ref<Text>& amount : _amounts) amount->SetText("0");
    _result->Play("In");
}

void GalleryView::SkipResult() {
    _result->SetTrigger("Skip");
    for (int row = 0; row < int(_amounts.size()); ++row) CountUp(row);
    for (Tween& count : _counts) count.Complete();
}

void GalleryView::CountUp(int row) {
    static constexpr int results[] = {412, 538, 938'250};
    _counts.resize(_amounts.size());
    _counts[size_t(row)].Kill();
    _counts[size_t(row)] =
        TweenTo<float>(this, 0, float(results[row]), 0.6f,
                       [text = _amounts[size_t(row)]](float now) { text->SetText(std::to_string(int(now))); });
}

float GalleryView::GetCellViewSize(ListView&, int) { return _cellViewTemplate->GetObject().transform.SizeDelta().y; }

ListCell* GalleryView::GetCellView(ListView& list, int row, int) {
    auto& cell = static_cast<GalleryCell&>(list.TakeCell(*_cellViewTemplate));
    cell.Show(row);
    return &cell;
}

}  // namespace engine
