// The names by which materials of characters and stories are set, looked up once:
//
//   material.Set(ShaderPropertyIds::RimLightColor, color);   // the shader's _RimLightColor
#pragma once

#include "engine/render/Material.h"
#include "game/Game.h"

#define SHADER_PROPERTIES(X) \
    X(AccumOrig) X(AdditiveColor) X(AlphaCutoff) X(AlphaTex) X(AlphaTexture_ST) X(Ambient) X(BaseColor) X(Bevel) \
    X(BevelClamp) X(BevelOffset) X(BevelRoundness) X(BevelWidth) X(BlendDstAlpha) X(BlendDstColor) \
    X(BlendMultiplyAlpha) X(BlendOpAlpha) X(BlendOpColor) X(BlendSrcAlpha) X(BlendSrcColor) X(BlockSize1) \
    X(Bloom) X(BlurSize) X(BlurStrength) X(BumpFace) X(BumpMap) X(BumpOutline) X(ClipRect) X(Color) X(ColorMask) \
    X(Cube) X(CullMode) X(Diffuse) X(DiffuseOffset) X(DiffusePower) X(DiffuseSmooth) X(DistanceX) X(DistanceY) \
    X(DotColor) X(DstBlend) X(DstBlendMode) X(EmissionColor) X(EmissiveIntensity) X(EmissiveTintColor) \
    X(EnableDither) X(EnableExternalAlpha) X(EnableSilhouette) X(EnvMatrixRotation) X(FaceColor) X(FaceDilate) \
    X(FaceShininess) X(FaceTex) X(FaceUVSpeedX) X(FaceUVSpeedY) X(FadeTex) X(Flip) X(GlowColor) X(GlowInner) \
    X(GlowOffset) X(GlowOuter) X(GlowPower) X(GradientScale) X(LightAngle) X(LinearLightDensity) X(MainTex) \
    X(MapTex) X(MaskCoord) X(MaskEdgeColor) X(MaskEdgeSoftness) X(MaskInverse) X(MaskSoftnessX) X(MaskSoftnessY) \
    X(MaskTex) X(MaskWipeControl) X(MovieAlphaTexture_ST) X(MovieChromaTexture_ST) X(MovieTexture_ST) \
    X(NoiseSpeed) X(NoiseSpeed_2) X(NoiseTex) X(Offset) X(OffsetFactor) X(OffsetUnits) X(Opacity) \
    X(OutLineColor) X(OutlineColor) X(OutlineShininess) X(OutlineSoftness) X(OutlineTex) X(OutlineUVSpeedX) \
    X(OutlineUVSpeedY) X(OutlineWidth) X(Padding) X(PannerSpeed1) X(ParamTex) X(Parameter) X(PerspectiveFilter) \
    X(Phase) X(Progress) X(RampTex) X(ReflectFaceColor) X(ReflectOutlineColor) X(Reflectivity) X(RendererColor) \
    X(RimLightBiasX) X(RimLightBiasY) X(RimLightColor) X(RimLightIntensity) X(RimLightOffset) X(RimLightSmooth) \
    X(RuleTex) X(ScaleRatioA) X(ScaleRatioB) X(ScaleRatioC) X(ScaleX) X(ScaleY) X(ShaderFlags) X(ShadowTex) \
    X(Sharpness) X(SilhouetteColor) X(SilhouetteCurvePower) X(SilhouetteHeight) X(SilhouetteOffsetY) \
    X(SilhouetteWorldBaseY) X(Size) X(SpecColor) X(SpecularColor) X(SpecularIntensity) X(SpecularOffset) \
    X(SpecularPower) X(SpecularSmooth) X(SrcBlend) X(SrcBlendMode) X(Stencil) X(StencilComp) X(StencilOp) \
    X(StencilReadMask) X(StencilWriteMask) X(StepTrigger) X(Strength) X(TEXMain) X(TextureA) X(TextureHeight) \
    X(TextureRGB) X(TextureRGBA) X(TextureU) X(TextureUV) X(TextureV) X(TextureWidth) X(TextureY) X(TimeRate) \
    X(UVSpeed) X(UnderlayColor) X(UnderlayDilate) X(UnderlayOffsetX) X(UnderlayOffsetY) X(UnderlaySoftness) \
    X(UnitColor) X(UseR) X(UseSRAnime) X(UseSRGrad) X(UseUIAlphaClip) X(Vague) X(ValLinearLight) \
    X(VertexOffsetX) X(VertexOffsetY) X(WeightBold) X(WeightNormal) X(ZTest) X(ZWrite) X(ZWriteMode)

namespace game {

struct ShaderPropertyIds {
    static inline const PropertyId PixelSnap{"PixelSnap"}, SecondProgress{"_2ndProgress"},
        ThirdProgress{"_3rdProgress"}, FourthProgress{"_4thProgress"};
#define DECLARE_PROPERTY(name) static inline const PropertyId name{"_" #name};
    SHADER_PROPERTIES(DECLARE_PROPERTY)
#undef DECLARE_PROPERTY
};

}  // namespace game
