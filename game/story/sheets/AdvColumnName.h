// The columns that a writer may use: the member's name is the column's heading. Some are spelled oddly; the sheets
// spell them so, too.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

enum class AdvColumnName {
    Tag, Param1, Param2, CharacterName, Pattern, Pivot, Scale, FileName, Streaming, Version, LayerName, Type, X, Y,
    Z, Order, Label, Value, Command, Arg1, Arg2, Arg3, Arg4, Arg5, Arg6, WindowType, PageCtrl, Text, Voice,
    VoiceVersion, LayerMask, Title, Thumbnail, ThumbnailVersion, ScenarioLabel, NameText, CgCategolly, FileType,
    Categolly, IgnoreLoad, Conditional, Chapter, RenderTexture, RenderRect, RenderTextureScale, Animation, EyeBlink,
    LipSynch, Interval, IntervalMin, IntervalMax, Duration, Name0, Duration0, ScaleVoiceVolume, RandomDouble,
    ScaleX, ScaleY, ScaleZ, Width, Height, BorderLeft, BorderRight, BorderTop, BorderBottom, PivotX, PivotY,
    AnchorX, AnchorY, Align, FlipX, FlipY, IntroTime, Volume, WaitType, SubFileName, AnimationState, Icon, IconRect,
    IconSubFileName, Pivot0, CharacterId, Anonymous, LipSyncVoices, LipSyncCharacters
};
ENUM_NAMES(AdvColumnName, Tag, Param1, Param2, CharacterName, Pattern, Pivot, Scale, FileName, Streaming, Version,
           LayerName, Type, X, Y, Z, Order, Label, Value, Command, Arg1, Arg2, Arg3, Arg4, Arg5, Arg6, WindowType,
           PageCtrl, Text, Voice, VoiceVersion, LayerMask, Title, Thumbnail, ThumbnailVersion, ScenarioLabel, NameText,
           CgCategolly, FileType, Categolly, IgnoreLoad, Conditional, Chapter, RenderTexture, RenderRect,
           RenderTextureScale, Animation, EyeBlink, LipSynch, Interval, IntervalMin, IntervalMax, Duration, Name0,
           Duration0, ScaleVoiceVolume, RandomDouble, ScaleX, ScaleY, ScaleZ, Width, Height, BorderLeft, BorderRight,
           BorderTop, BorderBottom, PivotX, PivotY, AnchorX, AnchorY, Align, FlipX, FlipY, IntroTime, Volume, WaitType,
           SubFileName, AnimationState, Icon, IconRect, IconSubFileName, Pivot0, CharacterId, Anonymous, LipSyncVoices,
           LipSyncCharacters)

inline std::string_view NameOf(AdvColumnName column) { return EnumNames(&column)[size_t(column)].name; }

}  // namespace game
