// What the game's figures and those in drawn pictures have in common. C++ includes this file, too: tools/figures/painting/RasterColors.cpp.

// The band of light on hair: where it lies, how far it moves with the view, how strong it is, and how much of it is left in shade
const float BandHeight = 0.55, BandMoves = 1.2, BandLight = 0.80, BandInShade = 0.25;
// It fades toward the sides of the head: how far hair must face the eye to have some of it, and all of it
const float BandBegins = 0.20, BandFull = 0.84;
// How dark the shaded side of strands is, the lines between them, and the inner side of locks
const float StrandShade = 0.75, LineDepth = 0.36, InnerDepth = 0.36;
// Deep places lose so much of each colour, less of the hair's own hue, and more green if the hair is red or yellow
const float DeepLoss = 1.25, DeepHue = 0.5, DeepGreen = 0.20;
// What lies in shade has the hair's own hue more purely, so that it isn't grey. Pale hair needs more of that.
const float ShadePure = 0.33, ShadePale = 0.12;

// Glossy cloth reflects the sky and the light: from where on, how sharply, and how strong the sky is
const float SkyFrom = 0.35, LightFrom = 0.75, GlossEdge = 5.0, SkyLight = 0.7;

// The upper lid's shadow on an eye, in shares of its picture: how high it begins in the middle, how much lower at the sides, and how softly
const float LidShadow = 0.85, LidShadowBow = 1.0, LidShadowEdge = 9.0;

// The highlights of an eye, in shares of its picture: places from its middle, half their sizes, how far they lean and how far they follow the iris
const float GlintX = -0.105, GlintY = 0.145, GlintWide = 0.088, GlintHigh = 0.112;
const float SparkX = 0.120, SparkY = -0.130, SparkWide = 0.034, SparkHigh = 0.046, SparkLight = 0.9;
const float GlintLean = 0.35, GlintFollows = 0.6;
