"""What is there to fetch: quests, letters, calendars, chests, passes, rankings; and the games of the fair."""

from played_game import FILM_SECONDS, MENU, TAKEN, number

GEAR, SHOP = "EquipmentInventoryUI", "ShopInventoryUI"


def claim(game):
    """Where the guide leads, and what it pays, until it gets no further. Before a fight it spends everything first."""
    quest, rounds = "", 0
    patience = 10 if game.visits else 30  # a new hero gathers gold for his first classes
    while not game.is_time_up() and rounds < patience:
        rounds = rounds + 1 if quest == (quest := game.text("GuideQuestUI/Set_Quest_Name")) else 0
        game.follow(5)
        game.tap("GuideQuestUI/Button_Check", then=1)
        game.follow(5)
        game.see_through()  # the guide may have led into a fight
        game.go_home()


def fetch(game):
    """Quests and letters."""
    game.tap("MainIconUI/Button_Quest/Button_Go")
    for tab in ["Tab_Daily", "Tab_Weekly", "Tab_Achieve", "Tab_Daily"]:
        game.tap(f"QuestListUI/{tab}", "QuestListUI/Button_All_Claim", TAKEN)
    for _ in range(3):
        game.film("QuestListUI/Button_Daily_Ad")
    game.tap("QuestListUI/Button_Close", "MainIconUI/Post_List/Button_Go", "PostBoxUI/Button_All_Claim", TAKEN,
             "PostBoxUI/Button_Close")


def attend(game):
    """The calendars, the quests of the first week, first steps, honours, the gift of the rankings."""
    game.tap("MainIconUI/Event_Attendance_Login_Day/Button_Go", "AttendanceLoginDayUI/Button_Claim", TAKEN)
    game.go_home()
    game.tap("MainIconUI/Seven_Day_Event/Button_Go", "AttendanceSevenDayUI/Accept_Button", TAKEN)
    game.go_home()
    game.tap(MENU, "MenuUI/Attendance_Month/Button_Go", "RotationAttendanceUI/Accept_Button", TAKEN)
    if game.open("MainIconUI/Quest_Seven_Day/Button_Go", "SevenDayQuestUI"):
        for day in game.names_in("SevenDayQuestUI/Get_Days"):
            game.tap(f"SevenDayQuestUI/Get_Days/{day}/Tab_Button", "SevenDayQuestUI/Button_All_Claim", TAKEN, then=0.2)
        for bonus in range(7):
            game.tap(f"SevenDayQuestUI/Slot_Bonus/Slot_Content_Milestones/Milestone[{bonus}]/Slot_Reward/Item_Button", TAKEN,
                     then=0.1)
    if game.open(MENU, "MenuUI/Event_Novice/Button_Go", "EventNoviceUI"):
        for goal in game.names_in("EventNoviceUI/Get_Tabs"):
            game.tap(f"EventNoviceUI/{goal}/Tab_Button", "EventNoviceUI/Button_All_Claim", TAKEN)
    if game.open(MENU, "MenuUI/Button_Honor/Button_Go", "HonorUI"):
        for honor in range(16):
            game.tap(f"HonorUI/Slot_Content_Honor_List/HonorSlot[{honor}]/Slot_Item/Item_Button", "HonorUI/Button_Claim",
                     TAKEN, then=0.1)
    if game.open(MENU, "MenuUI/Ranking/Button_Go", "RankingUI"):
        game.tap("RankingUI/Button_Daily_Reward", TAKEN)


def climb_passes(game):
    """Their free column."""
    if game.open("MainIconUI/Game_Pass/Button_Go", "GamePassUI"):
        for kind in game.names_in("GamePassUI/Get_Tabs"):
            game.tap(f"GamePassUI/{kind}/Tab_Button")
            for ladder in game.names_in("GamePassUI/Slot_Content_Tab"):
                game.tap(f"GamePassUI/{ladder}/Tab_Button", "GamePassUI/Button_All_Claim", TAKEN, then=0.2)
    if game.open(MENU, "MenuUI/Event_Attendance_Pass/Button_Go", "AttendancePassUI"):
        game.tap("AttendancePassUI/Button_All_Claim", TAKEN)


def bless(game):
    """The first time is free, all others take a film; who has no patience for it goes on at once."""
    game.tap("MainIconUI/Button_Buff/Button_Go")
    game.tap(*[f"BlessingBuffInventoryUI/Button_Active[{row}]" for row in range(3)],
             then=FILM_SECONDS if game.player.watches_films else 0.3)
    game.tap("BlessingBuffInventoryUI/Button_Vip", "BlessingVipUI/Button_Vip_Reward", TAKEN, "BlessingVipUI/Button_Close",
             "BlessingBuffInventoryUI/Button_Back_Close")


def unpack(game):
    """The chests that the hero found, those that films open, and what lies in the bag."""
    if game.open(MENU, "MenuUI/Treasure_Box/Button_Go", "TreasureBoxUI"):
        for box in range(6):
            game.tap(f"TreasureBoxUI/Slot_Content_Stage/TreasureBoxStageSlotUI[{box}]/Button_Use", TAKEN)
        for box in range(3):
            game.film(f"TreasureBoxUI/Slot_Content_Time/TreasureBoxTimeSlotUI[{box}]/Button_Use")
    game.go_home()
    game.tap("GlobalMenuUI/EquipmentUI_Button/Button_Go", f"{GEAR}/Tab_Button_Inventory")
    for item in range(8, 45):
        game.tap(f"{GEAR}/Slot_Content_Inventory/ItemSlot[{item}]/Item_Button", then=0.15)
        if game.shows("ItemUseInfoPopupUI"):
            game.tap("ItemUseInfoPopupUI/Button_Use", TAKEN, then=0.15)
            if game.shows("ItemUseInfoPopupUI"):
                game.send("back")
                game.wait(0.2)


def visit_shop(game):
    """What it gives away, without buying anything."""
    if not game.open("GlobalMenuUI/Shop_Button/Button_Go", SHOP):
        return
    gift = f"{SHOP}/Slot_Content_Gift/ShopInventoryGiftSlotUI[0]"
    if game.text(f"{gift}/Set_Price") == "Free":
        game.tap(f"{gift}/Button_Purchase", TAKEN)
    game.tap(f"{SHOP}/Tab_Button_Package_Special/Tab_Button", f"{SHOP}/Button_Daily_Reward", TAKEN)
    for film in ["Slot_Content_Daily_Gift/ShopInventoryGiftSlotUI[0]", "Slot_Content_Item/ShopInventoryItemSlotUI[0]"]:
        for _ in range(3):
            if game.text(f"{SHOP}/{film}/Set_Price").endswith("Watch"):
                game.film(f"{SHOP}/{film}/Button_Purchase")


def turn_wheel(game):
    """Its free turns; it rests for a while between them."""
    if game.open("MainIconUI/Button_Roulette/Button_Go", "SpinRouletteUI"):
        for _ in range(5):
            game.tap("SpinRouletteUI/Button_Play", then=12)


def visit_fair(game):
    """The gift of a happy hour, every tab of the events window, the roofs, the plant; then the barn, for what the others brought."""
    game.go_home()
    game.tap("HotTimeUI/Button_Gift", TAKEN)
    tabs = game.names_in("EventInventoryUI/Slot_Content_Tab") if game.open("MainIconUI/Event_Inventory/Button_Go",
                                                                           "EventInventoryUI") else []
    for tab in tabs[:-1]:  # the last one only tells what comes
        game.tap(f"EventInventoryUI/Slot_Content_Tab/{tab}/Tab_Button", then=1)
        for screen, play in FAIR.items():
            if game.shows(screen):
                play(game, screen)
    if game.open(MENU, "MenuUI/Event_Board_Roulette/Button_Go", "BoardRouletteUI"):
        play_luck(game, "BoardRouletteUI")
    if game.open(MENU, "MenuUI/Event_Maturing_Pot/Button_Go", "MaturingPotSectionUI"):
        game.tap("MaturingPotSectionUI/Button_Daily_Reward", TAKEN)
        for pod in range(5):
            game.tap(f"MaturingPotSectionUI/Slot_Content_Pods/Button_Select[{pod}]", "MaturingPotSectionUI/Button_Claim", TAKEN)
    if game.open(MENU, "MenuUI/Event_Exchange/Button_Go", "ExchangeUI"):
        for tab in game.names_in("ExchangeUI/Get_Tabs"):
            game.tap(f"ExchangeUI/{tab}/Tab_Button")
            for trade in range(8):
                game.tap(*[f"ExchangeUI/ExchangeItemSlotUI[{trade}]/Buy_Button", TAKEN] * 2, then=0.1)


def take_day(game, screen):
    game.tap(f"{screen}/Button_Claim", TAKEN)


def take_holiday(game, screen):
    game.take(*[f"{screen}/Slot_Content_Days/HolidayDay[{day}]/Day_Button" for day in range(12)])


def play_luck(game, screen):
    """As long as there are tickets; who doesn't wait for the show plays on. Then what the gauge and the milestones pay."""
    for _ in range(60):
        if number(game.text(f"{screen}/Set_Need_Item_Amount").split("/")[0]) < 1:
            break
        game.tap(f"{screen}/Button_Play", then=0.5)
    take_milestones(game, screen)


def open_doors(game, screen):
    for turn in range(40):
        if number(game.text(f"{screen}/Set_Need_Item_Amount").split("/")[0]) < 1:
            break
        game.tap(f"{screen}/Door_{turn % 12 + 1}", then=2)  # behind one is the exit, which shuts all others again
    take_milestones(game, screen)


def sow(game, screen):
    game.hold(f"{screen}/Button_Use_Ticket", 1)
    take_milestones(game, screen)


def take_milestones(game, screen):
    game.take(*[f"{screen}/Milestone[{step}]/Item_Button" for step in range(8)])
    game.tap(f"{screen}/Button_Tab_Milestone", f"{screen}/Button_Tab_Milestone/Tab_Button",
             f"{screen}/Button_Milestone_All_Claim", TAKEN)


FAIR = {"AttendanceDailyUI": take_day, "AttendanceHolidayUI": take_holiday, "EventDungeonMilestoneUI": take_day,
        "RouletteUI": play_luck, "EventBingoUI": play_luck, "DiceMarbleUI": play_luck, "EventSlotMachineUI": play_luck,
        "EscapeRoomUI": open_doors, "EventMergeGardenUI": sow}
