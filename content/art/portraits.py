"""Clara and Basil for windows, and round faces for buttons and bubbles."""
from emoji import emoji
from figures import *
from flowers import daisy
from iso import DEFINITIONS, Picture
from june import june
from props import WOOD
from svg import *

CARD = (280, 392)  # the size of its place in the window
CLARA_HAIR, BLOUSE, SKIRT, APRON, CUP = "#7c4a30", "#fff6e6", "#cf5d54", "#ffd46a", "#8fd6c4"
BASIL_HAIR, SHIRT, WAISTCOAT, BAG = "#a9693a", "#fff6e6", "#63a862", "#e6bd86"

# --- Clara of the café ---------------------------------------------------------------------------


def clara(friendship=1):
    """Clara from the café. With a higher friendship she laughs more."""
    return clara_dressed() + with_coffee() + leaning(clara_head(friendship), 4)


def clara_dressed():
    skirt = "M132 436Q206 452 280 436L318 512H92z"
    straps = "M172 360L162 306M240 360L250 306"
    drawn = neck() + lit("M206 300C166 300 140 308 126 332L128 450H284L286 332C272 308 248 300 206 300z", BLOUSE)
    drawn += lit(skirt, SKIRT, stroke("M128 462L108 512M284 462L304 512", dark(SKIRT, 0.3), 4)) + ribbon(
        straps, APRON, 12)
    drawn += lit("M162 350Q206 364 250 350L262 440Q282 470 284 512H128Q130 470 150 440z", APRON)
    return drawn + ribbon("M140 440Q206 456 272 440", light(APRON, 0.45), 8, 4.5)


def with_coffee():
    """She holds a cup in both hands."""
    arm = limb("M104 408C112 428 130 432 154 428", SKIN, 27) + limb("M172 334C126 334 102 362 102 394", BLOUSE, 50)
    arm += ribbon("M78 404Q104 418 128 402", WHITE, 11)
    collar = lit("M206 318Q188 286 170 286Q132 304 142 330Q172 348 206 318z", WHITE)
    cup = "M146 376Q206 390 266 376Q268 434 246 458Q206 472 166 458Q144 434 146 376z"
    painted = path("M206 440q-28 -16 -19 -32q11 -10 19 3q8 -13 19 -3q9 16 -19 32z", WHITE)
    fingers = ["M150 413L171 408", "M152 425L175 421", "M154 437L175 434", "M158 449L173 447"]
    return (both(arm) + both(collar) + moved(206, 322, daisy("#ff9fb5"), 2) + lit(cup, CUP, painted)
            + ellipse(206, 377, 60, 14, "#7a4426", LINE) + ellipse(198, 375, 36, 7, "#e6bd92")
            + both(hand("M142 414Q134 440 152 454L166 448L164 412z", fingers, 12.5)))


def clara_head(friendship):
    line = dark(CLARA_HAIR, 0.38)
    spoon = ribbon("M176 74L268 12", "#dba366", 6, 4.5) + moved(276, 10, ellipse(0, 0, 17, 11, "#dba366", 4.5),
                                                                turn=-34)
    wound = stroke("M180 70Q182 30 216 28Q244 30 240 52Q234 66 216 60M196 78Q240 84 250 46", line, 3.4)
    drawn = spoon + lit("M172 62C164 28 190 12 216 14C246 14 262 36 254 64C248 92 182 94 172 62z", CLARA_HAIR,
                        wound + stroke("M190 36Q200 24 214 23", light(CLARA_HAIR, 0.4), 5))
    drawn += ears() + circle(105, 237, 7.5, GOLD, 3.6) + circle(297, 237, 7.5, GOLD, 3.6)
    drawn += lit(FACE, SKIN, cheeks(0.4 + 0.1 * friendship), light_from=(-8, -4)) + nose(208) + clara_mood(friendship)
    drawn += hair([((122, 160), (112, 214), (136, 262), 14), ((284, 160), (298, 214), (276, 266), 14)], CLARA_HAIR,
                  3.6)
    combed = ("M166 112Q172 90 204 72M150 136Q140 100 186 74M124 168Q112 110 166 78M196 134Q196 100 212 72"
              "M232 146Q236 104 222 72M268 148Q270 106 234 74M292 172Q300 120 256 82")
    drawn += lit(
        "M106 190C94 112 130 68 204 68C282 68 312 116 300 192C298 178 290 162 268 148C230 150 190 142 166 112"
        "C160 142 128 160 120 170C112 178 110 184 106 190z", CLARA_HAIR,
        stroke(combed, line, 3.2) + stroke("M136 110Q146 92 164 84", light(CLARA_HAIR, 0.42), 7))
    lift = 2 + 2 * (friendship > 2)
    return drawn + brow(168, 172, -1, OUTLINE, lift) + brow(246, 172, 1, OUTLINE, lift)


def clara_mood(friendship):
    if friendship > 3:
        eyes = shut_eye(170, 200) + shut_eye(243, 200)
    else:
        eyes = eye(170, 200, -1, "#5c9a4a") + eye(243, 200, 1, "#5c9a4a")
    return eyes + (smile(209, 240, 15 + 5 * friendship) if friendship < 2 else laugh(209, 236, 17 + 2 * friendship))


# --- Basil, who finds everything -----------------------------------------------------------------


def basil():
    return basil_dressed() + thumb_up() + shopping() + pointed_collar() + bow(206, 330, GOLD, size=1.15) + leaning(
        basil_head(), -4)


def basil_dressed():
    half = "M168 300C146 304 132 312 128 334L122 512H202L200 420Q170 370 168 300z"
    pocket = stroke("M146 440h36", dark(WAISTCOAT, 0.35), 4) + buttons(187, 430, 466)
    return (neck() + lit("M206 300C160 300 140 308 132 334L134 512H280L282 334C276 308 252 300 206 300z", SHIRT,
                         stroke("M206 350V500", dark(SHIRT, 0.3), 3.5)) + both(lit(half, WAISTCOAT, pocket)))


def thumb_up():
    sleeve = limb("M88 416C74 398 70 380 72 362", SKIN, 32) + limb("M160 334C118 336 116 424 94 420", SHIRT, 46)
    thumb = hand("M46 312Q40 352 58 366L86 364Q100 330 88 306z", ["M62 314Q62 296 54 278"], 20)
    return sleeve + ribbon("M64 404Q84 422 112 402", WHITE, 11) + thumb + hand(
        "M76 330h1v1h-1z", ["M68 318L98 315", "M70 331L103 329", "M70 344L101 343", "M70 356L94 356"], 14)


def shopping():
    """His paper bag stands on the counter, with bread, leek and a tulip. He has an arm round it."""
    bread = ribbon("M290 352L338 244", "#d98f45", 30) + stroke("M284 344L330 242", "#f0b368", 12)
    bread += stroke("M309 273l20 16M299 297l20 16M320 251l16 12", "#fbdca6", 6)
    leek = hair([((346, 350), (346, 290), (370, 262), 24), ((352, 350), (364, 300), (390, 292), 22),
                 ((340, 350), (332, 300), (350, 274), 18)], "#7fb84e", 4)
    tulip = ribbon("M12 60Q10 30 0 0", "#6fae4c", 5, 4) + lit(
        "M0 4C-22 -2 -28 -26 -20 -46L-9 -35L0 -50L9 -35L20 -46C28 -26 22 -2 0 4z", "#ff7fa5", light_from=(-5, -3))
    bag = "M254 330l12 9l12 -9l12 9l12 -9l12 9l12 -9l12 9l12 -9l12 9l12 -9L370 424H250z"
    fold = stroke("M348 340L346 424M254 350H370", dark(BAG), 3.5)
    sign = moved(300, 380, daisy("#ff9fb5"), 2.3)
    arm = limb("M262 334C300 336 352 350 372 378", SHIRT, 46)
    fingers = ["M384 372L360 370", "M386 384L358 383", "M385 396L360 396", "M382 407L363 408"]
    held = (bread + leek + moved(284, 296, tulip) + lit(bag, BAG, fold + sign)
            + hand("M384 366Q394 388 382 412L378 410L380 368z", fingers, 12))
    return arm + moved(0, -10, held)


def counter():
    """The little stall's counter, with its striped cloth and a crate of fruit. It hides the buttons behind it."""
    width, top = 380, 44
    planks = "".join(stroke(f"M{x} {top + 14}V140", dark(WOOD, 0.3), 3) for x in range(55, width - 20, 45))
    cloth = "".join(path(f"M{x} {top + 12}h36v20a18 15 0 0 1 -36 0z", ("#6fb5de", WHITE)[k % 2], 3)
                    for k, x in enumerate(range(10, width - 10, 36)))
    fruit = "".join(emoji("Tangerine", x, y, 32) for x, y in ((52, 14), (78, 12), (104, 14)))
    crate = rect(32, 20, 92, 26, light(WOOD), 3, 3) + stroke("M36 33H120", dark(WOOD, 0.3), 2.4)
    board = rect(2, top, width - 4, 15, light(WOOD, 0.35), 3, 4)
    drawn = rect(10, top + 8, width - 20, 90, WOOD, 3, 4) + planks + cloth + fruit + crate + board
    return [Picture("stall_counter", drawn, (width, 136), (width / 2, 68), trim=False)]


def basil_head():
    pencil = stroke("M0 0L62 -20", OUTLINE, 15) + stroke("M0 0L52 -17", GOLD, 7) + stroke(
        "M56 -18L62 -20", "#fffaf0", 6)
    tousled = (
        "M108 212C94 190 92 166 97 146Q90 144 82 136Q96 126 104 104Q100 96 98 84Q118 82 142 60Q144 48 148 38"
        "Q168 48 196 44Q208 36 220 18Q228 38 254 48Q266 46 280 44Q282 66 300 88Q308 92 318 98Q308 112 310 136"
        "Q312 146 320 156Q308 168 300 212C300 192 296 180 290 168C278 172 266 162 260 150C256 166 246 174 230 178"
        "C236 168 234 158 230 148C214 168 190 180 160 180C172 170 176 160 176 150C160 164 142 168 128 172"
        "C116 182 112 198 108 212z")
    strands = ("M206 66Q150 76 128 130M214 66Q180 96 178 150M222 68Q222 110 230 148M232 68Q262 96 262 150"
               "M240 66Q290 84 292 166M190 60Q140 64 104 104M248 58Q286 66 306 100M112 130Q104 160 108 190"
               "M302 128Q308 160 302 190")
    return (ears() + lit(FACE, SKIN, cheeks(), light_from=(-8, -4)) + eye(172, 200, -1, "#4a7fb0", False)
            + eye(245, 200, 1, "#4a7fb0", False) + nose() + laugh(216, 237, 20) + moved(284, 188, pencil) + lit(
                tousled, BASIL_HAIR,
                stroke(strands, dark(BASIL_HAIR, 0.38), 3.4)
                + stroke("M130 92Q146 74 170 68", light(BASIL_HAIR, 0.42), 7), light_from=(-7, -5))
            + brow(170, 174, -1, "#74421f", 2, 7.5) + brow(249, 172, 1, "#74421f", 6, 7.5))


# --- as windows show them ------------------------------------------------------------------------


def characters():
    """Clara on a card, one picture for each level of friendship."""
    return [on_card(str(rank), clara(rank), "#ffe3b8", hearts(rank)) for rank in range(6)]


def on_card(name, figure, ground, beside=""):
    """A person on a card. The card's lower edge cuts the picture off."""
    width, height = CARD
    size = height * 0.9 / HEIGHT
    drawn = rect(0, 0, width, height, ground) + circle(width / 2, height * 0.56, width * 0.45, light(ground,
                                                                                                     0.55)) + beside
    drawn += moved(width / 2 - MIDDLE * size, height - HEIGHT * size, figure, size)
    return Picture(name, DEFINITIONS + cut_out("card", rect(0, 0, width, height, "#fff", radius=20), drawn), CARD,
                   (width / 2, height))


def hearts(count):
    """Hearts round Clara's head."""
    places = ((38, 128, 32), (242, 118, 32), (62, 66, 28), (222, 44, 26), (112, 30, 22))
    return "".join(emoji("Heart", x, y, size) for x, y, size in places[:count])


def partners():
    """The people whom the player can hire for the little stall."""
    return [Picture("basil", basil(), (WIDTH, HEIGHT), (MIDDLE, HEIGHT))]


def faces():
    """Round pictures of the people who give orders and hints, for buttons and bubbles."""
    return [face("clara_0", clara(), "#ffe9c2"), face("june_0", june(), "#cfe9f7")]


def face(name, figure, ground):
    drawn = circle(60, 60, 56, ground) + moved(60 - 206 * 0.47, 66 - 170 * 0.47, figure, 0.47)
    return Picture(name,
                   DEFINITIONS + cut_out("face", circle(60, 60, 56, "#fff"), drawn) + circle(60, 60, 56, "none", 4),
                   (120, 120), (60, 60))
