namespace Emberhold.Config.Skills;

// The rows of pets, one skill each.

// Tuft, Fox Kit
public sealed record Pet9801Skill1Config(float DmgBuff) : SkillData(DmgBuff);

// Jitter, Squirrel
public sealed record Pet9802Skill1Config(float BuffAspd) : SkillData(BuffAspd);

// Button, Pangolin
public sealed record Pet9803Skill1Config(float BuffArmor) : SkillData(BuffArmor);

// Woolsey, Unimpressed Lamb
public sealed record Pet9804Skill1Config(float MagicResBuff) : SkillData(MagicResBuff);

// Porridge, Rescue Pup
public sealed record Pet9805Skill1Config(float Cooldown, float HealPercent) : SkillData(HealPercent), IHasCooldown;

// Plum, Fruit Bat
public sealed record Pet9806Skill1Config(float BuffLifeSteal) : SkillData(BuffLifeSteal);

// Thrum, Hummingbird
public sealed record Pet9807Skill1Config(float Cooldown, float BuffAspd, float Duration)
    : SkillData(BuffAspd, Duration),
        IHasCooldown;

// Truffle, War Piglet
public sealed record Pet9808Skill1Config(float Cooldown, float BuffAtk, float Duration)
    : SkillData(BuffAtk, Duration),
        IHasCooldown;

// Dabble, Mother Duck
public sealed record Pet9809Skill1Config(float Cooldown, float HealPercent, int NumberHeal)
    : SkillData(HealPercent, NumberHeal),
        IHasCooldown;

// Freckle, Lucky Ladybird
public sealed record Pet9810Skill1Config(float Cooldown, float BuffCritChance, float Duration)
    : SkillData(BuffCritChance, Duration),
        IHasCooldown;

// Tappet, Woodpecker
public sealed record Pet9811Skill1Config(float Cooldown, float BuffCritDmg, float Duration)
    : SkillData(BuffCritDmg, Duration),
        IHasCooldown;

// Gable, Cottage Snail
public sealed record Pet9812Skill1Config(float Cooldown, float ReducePercent, float Duration)
    : SkillData(ReducePercent, Duration),
        IHasCooldown;

// Rinse, Washing Raccoon
public sealed record Pet9813Skill1Config(float Cooldown, int NumberRemove, int NumberBuff)
    : SkillData(NumberRemove, NumberBuff),
        IHasCooldown;

// Bloop, Bubble Puffer
public sealed record Pet9814Skill1Config(float Cooldown, int BuffNumber, float ShieldPercent, float Duration)
    : SkillData(BuffNumber, ShieldPercent, Duration),
        IHasCooldown;

// Sleet, Penguin Chick
public sealed record Pet9815Skill1Config(float Cooldown, float DmgPercent, float FreezeDuration)
    : SkillData(DmgPercent, FreezeDuration),
        IHasCooldown;

// Toast, Fire Drake
public sealed record Pet9816Skill1Config(float Cooldown, float DmgPercent, float BurnDuration)
    : SkillData(DmgPercent, BurnDuration),
        IHasCooldown;

// Hoolet, Owlet
public sealed record Pet9817Skill1Config(float Cooldown, int NumberBuff, float BuffCritChance, float BuffCritDmg, float Duration)
    : SkillData(NumberBuff, BuffCritChance, BuffCritDmg, Duration),
        IHasCooldown;

// Doze, Sloth
public sealed record Pet9818Skill1Config(float Cooldown, float RegenPercent, float Interval, float Duration)
    : SkillData(RegenPercent, Duration),
        IHasCooldown;

// Menace, Extremely Small Tiger
public sealed record Pet9819Skill1Config(float Cooldown, float BuffAtk, float Duration)
    : SkillData(BuffAtk, Duration),
        IHasCooldown;

// Thunk, Rhinoceros Beetle
public sealed record Pet9820Skill1Config(float Cooldown, int BlockNumber, float Duration)
    : SkillData(BlockNumber, Duration),
        IHasCooldown;

// Nibble, Goat Kid
public sealed record Pet9821Skill1Config(float Cooldown, float AddDmgTaken, float Duration, float Range)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown;

// Swank, Peacock
public sealed record Pet9822Skill1Config(float Cooldown, float AddDmgTaken, float Duration, float Range)
    : SkillData(AddDmgTaken, Duration),
        IHasCooldown;

// Zip, Jerboa
public sealed record Pet9823Skill1Config(float Cooldown, float BuffAspd, float Duration)
    : SkillData(BuffAspd, Duration),
        IHasCooldown;

// Penny, Wishing-Pond Koi
public sealed record Pet9824Skill1Config(float Cooldown, float BuffCritChance, float Duration)
    : SkillData(BuffCritChance, Duration),
        IHasCooldown;

// Halfpast, Clock Cuckoo
public sealed record Pet9825Skill1Config(float Cooldown, float ReduceCooldown) : SkillData(ReduceCooldown), IHasCooldown;

// Blot, Library Octopus
public sealed record Pet9826Skill1Config(float Cooldown, float BuffAtk, float Duration)
    : SkillData(BuffAtk, Duration),
        IHasCooldown;

// Huzzah, Griffin Cub
public sealed record Pet9827Skill1Config(float BuffAtk) : SkillData(BuffAtk);

// Quilt, Elephant Calf
public sealed record Pet9828Skill1Config(float BuffArmor, float BuffMres) : SkillData(BuffArmor, BuffMres);

// Glint, Ice Unicorn Foal
public sealed record Pet9829Skill1Config(float Cooldown, int Number, float Range, float Duration)
    : SkillData(Number, Duration, Range),
        IHasCooldown;

// Saffron, Phoenix Chick
public sealed record Pet9830Skill1Config(float Cooldown, float HealPercent, float CooldownReduce)
    : SkillData(HealPercent, CooldownReduce),
        IHasCooldown;

// Jab, Boxing Joey
public sealed record Pet9831Skill1Config(float Cooldown, float BuffAtk, float Duration)
    : SkillData(BuffAtk, Duration),
        IHasCooldown;

// Coil, Clockwork Dragonet
public sealed record Pet9832Skill1Config(float Cooldown, float BuffArmor, float BuffMres, float Duration)
    : SkillData(BuffArmor, BuffMres, Duration),
        IHasCooldown;
