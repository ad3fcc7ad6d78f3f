namespace Shared;

/// <summary>Objects that a scene swaps or adds during a festival.</summary>
[Table]
public sealed partial class CSVChangeObject
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Level number of the scene.</summary>
        public int sceneID;
        /// <summary>1 replaces gameObjectName, 2 adds.</summary>
        public int loadType;
        public string gameObjectName;
        public string prefabName;
        /// <summary>1 stands where the replaced object stood, 2 as transform says.</summary>
        public int transformType;
        public string transform;
        /// <summary>The change lasts from here to the end that follows.</summary>
        public int beginYear;
        public int beginMonth;
        public int beginDay;
        public int beginHour;
        public int beginMinute;
        public int beginSecond;
        public int endYear;
        public int endMonth;
        public int endDay;
        public int endHour;
        public int endMinute;
        public int endSecond;
    }
}
