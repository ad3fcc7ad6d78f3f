namespace Shared;

/// <summary>What a player can ask of his school.</summary>
public enum ESchoolOp
{
    ESO_Unlock = 1,
    ESO_Train = 2,
    ESO_CancelTrain = 3,
    ESO_TrainEndAtOnce = 4,
    ESO_Upgrade = 5,
    ESO_Train_End = 6,
    ESO_Upgrade_End = 7,
    ESO_UpgradeEndAtOnce = 8,
}
