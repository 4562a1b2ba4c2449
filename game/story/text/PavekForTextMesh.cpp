#include "game/story/text/PavekForTextMesh.h"

#include "game/story/text/RichTextNovelTextParser.h"

namespace game {

// The next episode's scene may be there before the last one has left.
static int living = 0;

void PavekForTextMesh::Wake() {
    ++living;
    NovelTextData::CreateParserHook = [](NovelTextData& data) -> std::unique_ptr<NovelTextParser> {
        return std::make_unique<RichTextNovelTextParser>(data);
    };
}

void PavekForTextMesh::OnDestroy() {
    if (--living == 0) NovelTextData::CreateParserHook = nullptr;
}

}  // namespace game
