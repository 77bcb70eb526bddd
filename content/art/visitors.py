"""Olive, who brings presents, and Pip, who sells things from a crate, for windows."""
from figures import *
from flowers import daisy
from iso import DEFINITIONS, Picture
from june import june
from portraits import clara
from svg import *

PLAITS, PINK, LEAF, PARCEL, RIBBON = "#a3622f", "#ffb3c4", "#86b872", "#e6bd86", "#ee5f4f"
BEARD, COAT, FELT, BAND, CRATE = "#b0703a", "#9a78bd", "#6c9a63", "#e8a13c", "#d39a58"
TULIP = "M0 4C-22 -2 -28 -26 -20 -46L-9 -35L0 -50L9 -35L20 -46C28 -26 22 -2 0 4z"

# --- Olive ---------------------------------------------------------------------------------------


def olive():
    return olive_dressed() + parcels() + leaning(olive_head(), -3)


def olive_dressed():
    arm = limb("M172 334C126 334 100 366 102 410Q104 436 128 436", PINK, 44)
    collar = lit("M206 318Q188 286 170 286Q134 302 144 328Q172 344 206 318z", WHITE)
    drawn = neck() + lit("M206 300C166 300 142 308 126 332L112 452H300L286 332C272 308 248 300 206 300z", PINK)
    drawn += lit("M134 446Q206 460 278 446L316 512H96z", LEAF) + both(arm) + both(collar)
    return drawn + "".join(moved(x, 228, plait(), turn=turn) for x, turn in ((106, 5), (302, -5)))


def plait():
    """A plait that hangs down from (0, 0). A ribbon ties its end."""
    drawn, line = "", dark(PLAITS, 0.38)
    for k, wide in enumerate((21, 22, 21, 19)):
        y, side = 16 + 25 * k, 1 - 2 * (k % 2)
        drawn = lit(
            f"M0 {y - 22}C{wide} {y - 24} {wide + 6} {y + 4} {wide - 12} {y + 17}Q0 {y + 22} {12 - wide} {y + 17}"
            f"C{-wide - 6} {y + 4} {-wide} {y - 24} 0 {y - 22}z", PLAITS,
            stroke(f"M0 {y + 18}Q{-2 * side} {y} {10 * side} {y - 16}", line, 3.2)) + drawn
    return lit("M-9 104L-14 136Q0 144 14 136L9 104z", PLAITS) + drawn + bow(0, 106, RIBBON, size=0.62)


def parcels():
    """Two parcels, which she holds in both hands."""
    small = lit("M166 348h76v48h-76z", "#8fc7ee", stroke("M204 340v60", RIBBON, 9)) + bow(204, 346, RIBBON, size=0.72)
    label = path("M226 404h36v24h-36z", "#fffaf0", 3)
    large = lit("M134 392h144v78h-144z", PARCEL, stroke("M206 384v90M130 430h150", dark(PARCEL, 0.3), 5) + label)
    fingers = ["M136 428L158 424", "M136 440L162 437", "M138 452L161 451", "M140 463L156 463"]
    return small + large + both(hand("M134 428Q122 446 132 462L148 462L146 428z", fingers, 12.5))


def olive_head():
    combed = ("M204 64V118M186 66Q146 96 132 160M194 66Q176 96 186 146M214 66Q238 96 242 144M224 66Q272 90 284 148"
              "M170 72Q116 104 108 170M240 72Q296 100 302 170")
    drawn = ears() + lit(FACE, SKIN, cheeks(has_freckles=True), light_from=(-8, -4))
    drawn += eye(172, 200, -1, "#5c8a4a") + eye(245, 200, 1, "#5c8a4a") + nose() + laugh(212, 237, 20)
    drawn += lit(
        "M104 214C86 112 130 62 204 62C282 62 320 112 304 214C300 186 296 172 286 152Q262 176 238 172Q246 160 242 148"
        "Q214 176 178 176Q188 164 186 150Q160 176 124 176Q112 190 104 214z", PLAITS,
        stroke(combed, dark(PLAITS, 0.38), 3.3) + stroke("M132 104Q144 84 166 76", light(PLAITS, 0.42), 7))
    return drawn + brow(170, 172, -1, "#74421f", 2) + brow(248, 172, 1, "#74421f", 2)


# --- Pip -----------------------------------------------------------------------------------------


def pip():
    return pip_dressed() + flowers_in_crate() + leaning(pip_head(), 4)


def pip_dressed():
    half = lit("M170 298C142 304 130 314 124 334L110 512H198L204 400Q172 360 170 298z", COAT)
    arm = limb("M164 334C110 336 76 384 80 424C82 446 92 452 104 450", COAT, 46)
    lapel = lit("M168 292L142 310L148 352L204 404L184 346z", light(COAT, 0.16))
    shirt = lit("M206 300C160 300 136 308 122 334L120 512H292L290 334C276 308 252 300 206 300z", "#fff6e6")
    return neck() + shirt + both(half) + both(arm) + both(lapel) + bow(206, 328, BAND, size=1.1)


def flowers_in_crate():
    """Tulips, sunflowers and a gem."""
    drawn = ""
    for x, y, colour in ((132, 378, "#ff7fa5"), (270, 374, ""), (176, 366, ""), (236, 368, "#ff7fa5")):
        drawn += ribbon(f"M{x} {y}L{x + 2} 420", "#6fae4c", 5, 4)
        drawn += moved(x, y, lit(TULIP, colour, light_from=(-5, -3)), 0.86) if colour else moved(
            x, y - 14, daisy("#ffd84d"), 2.2)
    gem = "#6fc3f0"
    cut = stroke("M186 392H228M197 392L207 418L217 392L207 378z", dark(gem, 0.3), 2.6)
    drawn += lit("M186 392L196 376H218L228 392L207 420z", gem, cut, light_from=(-4, -3))
    boards = stroke("M90 440H330M90 476H330", dark(CRATE, 0.4), 4.5) + stroke("M120 400L124 512M294 400L290 512",
                                                                               dark(CRATE, 0.28), 13)
    drawn += lit("M96 404H318L308 512H106z", CRATE, boards)
    drawn += lit("M90 398Q90 392 96 392H318Q324 392 324 398V410H90z", light(CRATE, 0.2))
    fingers = ["M100 436L122 432", "M100 448L126 445", "M102 460L126 459", "M104 471L120 471"]
    return drawn + both(hand("M96 436Q84 456 96 474L112 474L108 436z", fingers, 13))


def pip_head():
    """Pip's head. He closes one eye."""
    drawn = ears() + hair([((122, 150), (104, 190), (116, 226), 24), ((284, 150), (300, 190), (288, 226), 24)], BEARD)
    drawn += lit(FACE, SKIN, cheeks(), light_from=(-8, -4)) + eye(172, 200, -1, "#7a5a2c", False)
    drawn += stroke("M230 202Q246 186 262 201", PUPIL, 6) + nose(212, 220) + stroke("M192 250Q216 270 240 246", OUTLINE, 5)
    drawn += lit(
        "M212 232C196 222 172 230 158 246Q150 252 144 246Q150 266 178 262Q200 258 212 246Q226 258 246 260"
        "Q272 262 280 244Q272 250 264 244C250 228 228 222 212 232z", BEARD, light_from=(-4, -4), outline=4)
    drawn += brow(168, 170, -1, "#74421f", 2, 8) + brow(249, 174, 1, "#74421f", -2, 8)
    return drawn + hat()


def hat():
    feather = lit("M0 0C-16 -30 -8 -62 22 -78C30 -44 22 -16 0 0z", "#fff6e6",
                  stroke("M2 -4Q10 -40 20 -70", dark("#fff6e6", 0.35), 3), light_from=(-5, -3), outline=4)
    crown = path("M100 92Q204 120 304 88V124Q204 150 100 126z", BAND, 4) + stroke("M136 74Q140 52 158 44",
                                                                                 light(FELT, 0.5), 8)
    return (lit("M60 138Q200 176 348 130Q352 104 300 108H108Q56 112 60 138z", dark(FELT, 0.1), light_from=(-6, -7))
            + lit("M112 120C104 60 130 18 160 24Q190 34 206 30Q250 8 276 34C296 56 298 90 294 118Q206 142 112 120z",
                  FELT, crown) + moved(264, 110, feather, turn=14))


def pictures():
    """The pictures of the people in windows about events and purchases."""
    drawn = {"olive": olive(), "pip": pip(), "june": june(), "clara": clara(2)}
    return [Picture(name, DEFINITIONS + figure, (WIDTH, HEIGHT), (MIDDLE, HEIGHT), trim=False)
            for name, figure in drawn.items()]
